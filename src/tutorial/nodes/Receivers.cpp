/*
 * Builds the nodes that wait for a moment of the game, nearly all of them a Receiver with a filter
 * on an event type. The filter compares the event with the values the node was built with, and a
 * true answer runs the chain. Plain values are fixed at building, while a NodeParamterRef is read
 * only as the event arrives. Filters that must remember something between events hold it in a
 * shared pointer.
 */
#include "tutorial/nodes/Receivers.h"

#include "core/events/LevelLogicEvent.h"
#include "core/events/OperationEvent.h"
#include "core/events/TrapEvent.h"
#include "core/events/TutorialEvent.h"
#include "core/events/ui/Placing.h"
#include "core/events/ui/TrapLab.h"
#include "enemies/EnemyController.h"
#include "level/SettlementResult.h"
#include "levelmap/TerrainManager.h"
#include "story/dialogue/DialogBox.h"
#include "traps/TrapBase.h"
#include "tutorial/nodes/NodeKinds.h"
#include "ui/UIManager.h"

namespace game::TarnwickTutorial {

namespace {

// Runs the callback while it is being handed over, so whatever the callback needs must be ready
// before OnNext is called.
class AtOnce : public IEventReceiver {
 public:
  void OnNext(std::function<void()> callback) override { callback(); }
};

std::shared_ptr<Receiver> Hears() { return std::make_shared<Receiver>(); }

// A null trap never matches, not even for kAnyTrap.
bool IsTrap(const TrapBase* trap, int trapID) { return trap && (trapID == kAnyTrap || trap->ID() == trapID); }

// Within two cells.
bool Faces(const TrapBase& trap, TileType tileType) {
  const TerrainManager& map = TerrainManager::Instance();
  const Vec3 forward = trap.GetTransform().Forward();
  const Int2 cell = map.Position2GridIndex(trap.GetTransform().Position());
  if (!map.VerifyGridIndex(cell)) return false;
  // Nearest cell first: from (4, 4) with a step of (0, 1) these are (4, 5) and (4, 6). The trap's
  // own cell isn't looked at, and the edge of the map ends the search as not found.
  for (int k = 1; k <= 2; ++k) {
    const Tile* tile = map.GetTile(cell + CellStep(forward) * k);
    if (!tile) return false;
    if (tile->type == tileType) return true;
  }
  return false;
}

}  // namespace

Node JustPass() { return std::make_shared<AtOnce>(); }

Node OnEnterScene() { return Hears()->Any<OperationEvent::LoadLevel>(); }

Node OnFinishSelectTrap() { return Hears()->Any<TrapEvent::FinishSelectingTraps>(); }

Node OnStartGame() { return Hears()->Any<OperationEvent::StartGame>(); }

Node OnGameOver(GameOverState registerState) {
  return Hears()->If<LevelLogicEvent::OnGameEnd>([=](const auto& end) {
    // For Fail the right side is false, so a lost game gives false == false and passes.
    return registerState == GameOverState::Both || end.Result->IsWin == (registerState == GameOverState::Win);
  });
}

Node OnCandyChanged(bool isIgnoreCount, int count) {
  // An exact match: a loss that leaves 3 doesn't pass for a count of 4.
  return Hears()->If<LevelLogicEvent::LoseCandy>(
      [=](const auto& loss) { return isIgnoreCount || loss.candy == count; });
}

Node OnCoin(bool isIgnoreNum, int coin) {
  return Hears()->If<LevelLogicEvent::CoinChanged>(
      [=](const auto& now) { return isIgnoreNum || now.currCoin >= coin; });
}

Node OnClickNextWave() { return Hears()->Any<LevelLogicEvent::GotoNextRound>(); }

Node OnRoundStart(int round) {
  return Hears()->If<LevelLogicEvent::NextRound>([=](const auto& event) { return event.round == round; });
}

Node OnNextWaveStart(int round) {
  return Hears()->If<TutorialEvent::NextWaveStart>([=](const auto& event) { return event.round == round; });
}

Node OnRoundEnemyShow(int round, int index) {
  return Hears()->Replacing()->If<TutorialEvent::NewEnemy>(
      [=](const auto& event) { return event.round == round && event.index == index; });
}

Node OnRoundGenerateOver() { return Hears()->Replacing()->Any<TutorialEvent::GenerateOver>(); }

Node OnRoundClear(int round) {
  return Hears()->If<TutorialEvent::RoundClear>([=](const auto& event) { return event.round == round; });
}

Node ShowTrapBox(int round, int /*trapID*/) { return OnRoundClear(round); }

Node OnKillEnemy(int count) {
  return Hears()->Replacing()->If<TutorialEvent::KillEnemy>(
      [=](const auto& kill) { return kill.count == count; });
}

Node OnEnemyEnterCheckZone() { return Hears()->Replacing()->Any<TutorialEvent::EnemyEnter>(); }

Node OnGenerateFirstBuffEnemy() { return Hears()->Any<TutorialEvent::GenerateFirstBuffEnemy>(); }

Node OnGuineapigDisaper(int targetCount) {
  // For 3, the first two events count to 1 and 2 and are refused; the third and each later one
  // pass. A target of 0 is refused before anything is counted. The count belongs to the node and
  // isn't set back when it is entered again.
  return Hears()->Replacing()->If<TutorialEvent::RemoveGuineapig>(
      [targetCount, gone = std::make_shared<int>()] { return targetCount != 0 && ++*gone >= targetCount; });
}

Node OnShowEnemyEnd(int enemyID) {
  return Hears()->If<TutorialEvent::EndNewEnemyShow>(
      [=](const auto& event) { return event.enemyID == enemyID; });
}

Node ShowEnemyMessageBox(int round, std::vector<int> index, std::vector<std::string> contentKey,
                         int duration) {
  // One mark for each entry of index, kept as long as the node, so a thief that has spoken stays
  // marked when the node is entered again.
  const auto spoken = std::make_shared<std::vector<bool>>(index.size());
  return Hears()->Replacing()->If<TutorialEvent::NewEnemy>([=](const TutorialEvent::NewEnemy& event) {
    // index and contentKey go by the same position: for index {0, 2}, thief 2 gives i = 1 and says
    // contentKey[1]. index must hold no duplicates: the search stops at the first, the second
    // would never be marked, and the chain would never run.
    const auto i = static_cast<size_t>(std::ranges::find(index, event.index) - index.begin());
    if (event.round != round || i == index.size()) return false;
    (*spoken)[i] = true;
    Transform& body = event.enemyController->GetTransform();
    UIManager::OpenView<DialogBox>({&body, contentKey.at(i), static_cast<float>(duration),
                                    event.enemyController->Top() - body.Position()});
    return std::count(spoken->begin(), spoken->end(), false) == 0;
  });
}

Node OnCreateTrap(int trapID) {
  return Hears()->If<TrapEvent::TrapCreateStart>(
      [=](const auto& event) { return trapID == kAnyTrap || event.trapID == trapID; });
}

Node OnCancelCreatTrap(int trapID) {
  // Creating and moving share this event; IsMove tells them apart, here and in OnCancelMoveTrap.
  return Hears()->If<TrapEvent::OnCancelTrapOperation>(
      [=](const auto& event) { return !event.IsMove && (trapID == kAnyTrap || event.TrapID == trapID); });
}

Node OnReleaseTrapDrag() { return Hears()->Any<UIEvent::OnReleaseTrapDrag>(); }

Node OnClickPlaceButton(int trapID) {
  return Hears()->Unique()->If<TrapEvent::CheckTrapPlaceValid>(
      [=](const auto& event) { return IsTrap(event.trap, trapID); });
}

Node OnCreatTrapSuccess(int trapID) {
  // Either event is enough. LetGo has no filter, so the chain can't take for granted that a trap
  // was placed.
  return Hears()
      ->If<TrapEvent::TrapCreateEndData>([=](const auto& event) { return IsTrap(event.trap, trapID); })
      ->Any<TutorialEvent::LetGo>();
}

Node OnTrapCreateEnd(int trapID) {
  return Hears()->If<TrapEvent::TrapCreateEnd>(
      [=](const auto& event) { return IsTrap(event.trap, trapID) && event.trap->IsPlaced; });
}

Node CheckTrapPlaceForward(int trapID, TileType tileType, bool isConditionReverse) {
  return Hears()->If<TrapEvent::TrapCreateEnd>([=](const auto& event) {
    // Reversed, a trap without such a tile ahead gives false != true and passes. So does one whose
    // view ends at the edge of the map, as Faces is false there too.
    return IsTrap(event.trap, trapID) && event.trap->IsPlaced &&
           Faces(*event.trap, tileType) != isConditionReverse;
  });
}

Node OnShowOperationTip() { return Hears()->Any<UIEvent::OperatingTrap>(); }

Node OnOperatePlacedTrap() { return Hears()->Any<TutorialEvent::OnOperateTrap>(); }

Node OnMoveTrapStart(NodeParamterRef<TrapBase> trap) {
  return Hears()->If<TrapEvent::TrapMoving>([=](const auto& event) { return event.trap == trap.Value(); });
}

Node OnMoveTrap() { return Hears()->Any<UIEvent::OnClickMoveTrap>()->Any<UIEvent::OnReleaseTrapMoveDrag>(); }

Node OnReleaseTrapMoveDrag() { return Hears()->Any<UIEvent::OnReleaseTrapMoveDrag>(); }

Node OnCancelMoveTrap(int trapID) {
  // The ID has to be equal; kAnyTrap gets no special treatment here, as it does in
  // OnCancelCreatTrap.
  return Hears()->If<TrapEvent::OnCancelTrapOperation>(
      [=](const auto& event) { return event.IsMove && event.TrapID == trapID; });
}

Node OnMoveTrapSuccess(NodeParamterRef<TrapBase> trap) {
  return Hears()
      ->If<TrapEvent::OnMoveEnd>([=](const auto& event) { return event.trap == trap.Value(); })
      ->Any<TutorialEvent::LetGo>();
}

Node OnCloseTrapSkillSelectPage() { return Hears()->Any<UIEvent::OnFinishTrapSkillSelect>(); }

}  // namespace game::TarnwickTutorial
