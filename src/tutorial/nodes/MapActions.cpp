/*
 * Makes the action nodes that work on the camera, the tiles, the trap in hand and the enemies of a
 * lesson. Some change the objects directly, others send an event and leave the work to its
 * listeners. Methods ending in Dyn take a cell that an earlier step may still choose and read it
 * when they run; the plain ones wrap a known cell. Steps that need the trap in hand or its control
 * view do nothing if it is absent, except the wait for a valid place.
 */
#include "tutorial/nodes/MapActions.h"

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/Subscriptions.h"
#include "core/UIViewName.h"
#include "core/events/LevelLogicEvent.h"
#include "core/events/TerrainEvent.h"
#include "core/events/TrapEvent.h"
#include "core/events/TutorialEvent.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/sound/AudioManager.h"
#include "levelmap/TerrainManager.h"
#include "savedata/GameDataTool.h"
#include "story/cameras/CameraController.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/nodes/NodeKinds.h"
#include "ui/UIManager.h"
#include "ui/ingame/placing/TrapControlView.h"

namespace game::TarnwickTutorial {

namespace {

// Sends the camera to a target and holds the chain until the view has been reached or time runs
// out. The subscription lives from OnEnter to OnExit.
class FocusAction : public IAction {
 public:
  FocusAction(Hollow target, Vec3 offset, Vec3 cameraEuler, float time)
      : m_target(std::move(target)), m_offset(offset), m_cameraEuler(cameraEuler), m_time(time) {}

  void OnEnter() override {
    // Both are reset here, as the same node can be entered again when its chain is repeated.
    m_timer = 0;
    *m_isDone = false;
    // Searched on entering, so the target may appear after the chain was built. If nothing is
    // found, the offset itself is the camera's place.
    const Transform* target = m_target.Find();
    auto& cameras = CameraController::Instance();
    cameras.Init<FocusCamera>(m_offset + (target ? target->Position() : Vec3()), Quat::Euler(m_cameraEuler),
                              m_time);
    cameras.Use<FocusCamera>();
    // Captures the shared flag rather than this, so the handler doesn't depend on the action's
    // lifetime.
    m_subscriptions.Add<TutorialEvent::ShowTarget>([isDone = m_isDone] { *isDone = true; });
  }
  // Twice the travel time is the upper limit: with a time of 1 the step ends after 2 seconds, even
  // if the event never comes. Each call advances the timer, so it must be asked once a frame. The
  // time is unscaled because the level may be paused.
  bool IsCompleted() override { return (m_timer += Time::UnscaledDelta()) >= 2 * m_time || *m_isDone; }
  void OnExit() override { m_subscriptions.Clear(); }

 private:
  Hollow m_target;
  Vec3 m_offset, m_cameraEuler;
  float m_time, m_timer = 0;
  std::shared_ptr<bool> m_isDone = std::make_shared<bool>();
  Subscriptions m_subscriptions;
};

// A cell outside the map throws instead of giving some default place.
Vec3 PlaceOf(Int2 cell) {
  const Tile* tile = TerrainManager::Instance().GetTile(cell);
  if (!tile) throw std::out_of_range(Format("the map has no cell {0} {1}", cell.x, cell.y));
  return tile->CraftPos();
}

// In a cell, x is the row and y the column. The map's size isn't asked for: a row ends at the
// first index that doesn't verify, so the indices must run from 0 without gaps.
void ForEachTile(const std::function<void(Int2, Tile&)>& visit) {
  const TerrainManager& map = TerrainManager::Instance();
  for (int row = 0; map.VerifyGridIndex({row, 0}); ++row)
    for (int column = 0; map.VerifyGridIndex({row, column}); ++column)
      visit({row, column}, *map.GetTile({row, column}));
}

// Only those are freed that it has taken itself: traps may stand on others.
void HoldAllBut(Int2 spared, bool isHeld) {
  ForEachTile([&](Int2 cell, Tile& tile) {
    // Release with the same cell that was spared when holding. If {2, 1} is spared at first and
    // {4, 4} at the release, {4, 4} stays held.
    if (cell == spared || (isHeld ? tile.isHold != HoldType::Empty : !tile.isReserved)) return;
    tile.isHold = isHeld ? HoldType::Hold : HoldType::Empty;
    tile.isReserved = isHeld;
  });
}

// Does nothing if the control view isn't open at that moment.
Node OnTrapControl(void (TrapControlView::*operation)()) {
  return Do([operation] {
    if (auto* view = UIManager::FindOpen<TrapControlView>(UIViewName::TrapControl)) (view->*operation)();
  });
}

// Takes info by value, because the routine runs on after the step that started it and can't rely
// on the caller's copy.
Routine SpawnForLesson(EnemyBornPointGenerateInfo info, bool isGuineapig) {
  int spawned = 0;
  for (const Int2 entry : info.enemyIDxCount) {
    do {
      // The first enemy comes at once; the pause lies only between two of them.
      if (spawned > 0) co_await Seconds(info.bornTime);
      // Asked again after each wait, as the map may have been taken down meanwhile.
      if (!TerrainManager::Instance().IsBuilt()) co_return;
      EnemyGenerator::Instance().Generate(entry.x, info.bornPoint, info.targetPoint, nullptr,
                                          EnemyShow::kBornProp, isGuineapig);
    } while (++spawned < entry.y);
  }
}

}  // namespace

Node FocusOn(Hollow target, Vec3 offset, Vec3 cameraEuler, float durationTime) {
  return std::make_shared<FocusAction>(std::move(target), offset, cameraEuler, durationTime);
}

Node RecoverCamera() {
  return Do([] { CameraController::Instance().Use<LevelCamera>(); });
}

Node ResetLevelCamera(bool isAnim) {
  return Do([=] { EventManager::Instance().DispatchEvent(CameraEvent::LevelCamera_Reset, bool{isAnim}); });
}

Node SetCameraOccupied(bool isOccupied) {
  return Do([=] { EventManager::Instance().DispatchEvent(CameraEvent::SetOccupied, bool{isOccupied}); });
}

Node ShakeCamera(float duration, float intensity, float interval) {
  // Shake and sound start together when the step begins. The chain then waits for the duration in
  // unscaled time.
  return Await([=] {
    CameraController::Instance().Shake(duration, interval, intensity, true);
    AudioManager::Instance().PlayAudio(AudioType::tutorial_hit, {.audioLevel = AudioLevel::ui});
    return [duration, timer = 0.0f]() mutable { return (timer += Time::UnscaledDelta()) > duration; };
  });
}

Node AdjustCamera() { return OnTrapControl(&TrapControlView::AdjustBtnShow); }

// The index must have a value by then. PlaceOf throws for a cell outside the map, so the tile
// asked for after it exists.
Node GetDropPlace(NodeParamter<Int2> index, NodeParamter<Vec3> param) {
  return Do([=] {
    Vec3 place = PlaceOf(index.Value());
    // A trap that is dragged to a wall's foot lands on the cell before it.
    if (TerrainManager::Instance().GetTile(index.Value())->IsTrapWall()) place.y += 0.9f;
    param.SetValue(place);
  });
}

Node SetTilePlaceState(Int2 index, bool isPlace, bool isInvert) {
  return SetTilePlaceStateDyn(NodeParamter<Int2>(index), isPlace, isInvert);
}

Node SetTilePlaceStateDyn(NodeParamter<Int2> index, bool isPlace, bool isInvert) {
  return Do([=] {
    // An earlier selection may have found no cell; then the tiles stay as they are.
    if (!index.HasValue()) return;
    if (isInvert) return HoldAllBut(index.Value(), isPlace);
    Tile* tile = TerrainManager::Instance().GetTile(index.Value());
    // Tiles of type None keep that state. This branch doesn't touch isReserved, so a tile held by
    // it isn't freed by a later inverted release.
    if (tile && tile->isHold != HoldType::None) tile->isHold = isPlace ? HoldType::Hold : HoldType::Empty;
  });
}

Node MaskNotNearWaterTile(bool isCancel) {
  return Do([=] {
    const TerrainManager& map = TerrainManager::Instance();
    if (!map.IsBuilt()) throw std::logic_error("MaskNotNearWaterTile: Tile is Null!");
    // The return inside the loop leaves only the visit of this one tile. Water on any of the four
    // sides spares it, water across a corner doesn't, and a neighbour beyond the map's edge is
    // null and is skipped.
    ForEachTile([&](Int2 cell, Tile& tile) {
      for (const Int2 step : {Int2{-1, 0}, Int2{0, 1}, Int2{1, 0}, Int2{0, -1}})
        if (const Tile* neighbour = map.GetTile(cell + step); neighbour && neighbour->IsWater()) return;
      if (tile.IsRoad()) tile.IsBroken = !isCancel;
    });
  });
}

Node SetTerrainSignInvalid(bool isInvalid) {
  return Do([=] {
    EventManager_::Instance().DispatchUniqueEvent(TerrainEvent::InvalidateTrapPlaceableSign{isInvalid});
  });
}

Node ShowTerrainTip(std::vector<Int2> index, bool isCancel) {
  return isCancel ? SendEvent<TerrainEvent::HideTutorialTileTip>()
                  : SendEvent(TerrainEvent::ShowTutorialTileTip{std::move(index)});
}

// Hiding needs no cell and is settled while the chain is built; showing has to wait for the value.
Node ShowSingleTerrainTipDyn(NodeParamter<Int2> index, bool isCancel) {
  if (isCancel) return ShowTerrainTip({}, true);
  return Do([=] {
    if (index.HasValue())
      EventManager_::Instance().DispatchEvent(TerrainEvent::ShowTutorialTileTip{{index.Value()}});
  });
}

Node CreateTrapAction(int trapID, int propROIID) {
  // Runs after the step is over, when the placing is completed, and so holds the ID by value. The
  // prop is taken only on success, so a trap that is put back costs nothing; -1 means that no prop
  // pays for it.
  const auto spend = [propROIID](bool isSuccess) {
    if (isSuccess && propROIID != -1)
      GameDataTool::ModifyROIItemCount(propROIID, -1, PropComeFromType::Null, PropCostForType::InGame);
  };
  return SendEvent(TrapEvent::CreateTrap{.ID = trapID, .OnPlaceCompleted = spend});
}

// If there is no object for the ID, the map stays unchanged.
Node AddTrapOnMap(int trapID, Int2 index) {
  return Do([=] {
    SceneObject* object = TrapManager::Instance().GetTrap(trapID);
    if (!object) return;
    object->GetTransform().SetPosition(PlaceOf(index));
    object->GetInChildren<TrapBase>()->Place(true, false);
  });
}

Node AddHoldTrap(int trapID, bool isUseUnlockEffect) {
  return SendEvent(LevelLogicEvent::AddHoldTrap{trapID, isUseUnlockEffect});
}

Node HideTrapOperation(OperatorMaskEnum operation) {
  return SendEvent(TutorialEvent::SetTrapOperationActive{false, operation});
}

Node MoveCreatingTrap(Int2 index) { return MoveCreatingTrapDyn(NodeParamter<Int2>(index)); }

// The trap is moved first and the view told afterwards. The view may be closed, in which case the
// trap is moved all the same.
Node MoveCreatingTrapDyn(NodeParamter<Int2> index) {
  return Do([=] {
    TrapBase* trap = TrapInHand();
    if (!trap || !index.HasValue()) return;
    trap->GetTransform().SetPosition(PlaceOf(index.Value()));
    if (auto* view = UIManager::FindOpen<TrapControlView>(UIViewName::TrapControl)) view->KeepPlace();
  });
}

// The direction is one of the world, not a turn from where the trap faces now, so repeating the
// step changes nothing.
Node RotateCreatingTrap(Vec3 direction) {
  return Do([=] {
    TrapBase* trap = TrapInHand();
    if (!trap) return;
    trap->GetTransform().SetForward(direction);
    if (auto* view = UIManager::FindOpen<TrapControlView>(UIViewName::TrapControl)) view->KeepTurn();
  });
}

Node WaitTrapPlaceValid() {
  return Await([] {
    // Keeps to the trap that is in hand when the step begins. If there is none, the wait can't
    // end, and a trap taken up later isn't noticed.
    return [trap = Ref<TrapBase>(TrapInHand())] {
      return trap && trap->CheckValid() == PlaceValidType::Success;
    };
  });
}

Node StopTrapDrag() { return OnTrapControl(&TrapControlView::StopDrag); }

// The step is over as soon as the routine has started, so the chain goes on while enemies are
// still coming.
Node GenerateEnemy(EnemyBornPointGenerateInfo enemyGenerateInfo, bool isGuineapig) {
  return Do(
      [=] { TutorialManager::Instance().StartRoutine(SpawnForLesson(enemyGenerateInfo, isGuineapig)); });
}

Node BreakGenerateLevelEnemy(bool isBreak) {
  return SendEvent(LevelLogicEvent::BreakingBeforeGeneretor{isBreak});
}

}  // namespace game::TarnwickTutorial
