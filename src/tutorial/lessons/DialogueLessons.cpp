#include "tutorial/lessons/Phrases.h"
#include "ui/screens/rewards/NewTrapView.h"

namespace game::TarnwickTutorial {

namespace {

Steps PausedDialogue(AVGData dialogue) { return {PauseGame(), ShowAVG(std::move(dialogue)), ResumeGame()}; }

Node PresentTrap(int trapID) { return OpenUI(UIViewName::NewTrapView, NewTrapView::Params{trapID}, true); }

void ArmSpringBoardDialogues() {
  const std::vector<Int2> shore = {{4, 2}, {5, 2}, {6, 2}};
  const ChainRef placeButton = Script({
      OnClickPlaceButton(kSpringBoard),
      Reverse(IsTargetTileIndex(shore)),
      PausedDialogue({"guide5", 10006}),
      ShowTerrainTip(shore, false),
      ActiveChain(Script({OnTrapCreateEnd(kSpringBoard), ShowTerrainTip({}, true)})),
      WaitForTime(5, Clock::Scaled),
      ShowTerrainTip({}, true),
  });
  const Node placed = CheckTrapPlaceForward(kSpringBoard, TileType::Water, true);
  const ChainRef facing =
      Script({placed, Unless(IsTargetTileIndex(shore), placed), PausedDialogue({"guide10", 10016})});
  Arm({
      OnCoin(false, 80),
      PauseGame(),
      PresentTrap(kSpringBoard),
      AddHoldTrap(kSpringBoard, false),
      ShowAVG({"guide4", 10005}),
      ResumeGame(),
      WaitFrame(10),
      PauseGame(),
      MaskHoldTrapUI(kSpringBoard, 3.5f, false),
      MoveCreatingTrap({5, 2}),
      RotateCreatingTrap({-1, 0, 0}),
      ActiveChain(placeButton),
      ActiveChain(facing),
      ResumeGame(),
  });
}

}  // namespace

void Tutorial_1::Create() {
  constexpr int kTinArcher = 37;
  const Node cards = Empty();
  Arm({
      OnEnterScene(),
      HideTrapOperation(OperatorMaskEnum::upgrade),
      When(IsReplayed(), cards),
      WaitForTime(2, Clock::Unscaled),
      ShakeCamera(1, 0.4f, 0.03f),
      ShowAVG({"guide_opening", 10001}),
      PresentTrap(kPins),
      cards,
      AddHoldTrap(kPins, false),
      ShowAVG({"guide6", 10011}),
      MaskHoldTrapUI(kPins, -1, false),
      MoveCreatingTrap({3, 2}),
      StartGame(),
  });
  Arm({OnTrapCreateEnd(kPins), ShowAVG({"guide2", 10003})});
  Arm(ShowEnemyMessageBox(1, {1, 2}, {"Tutorial_monster_yell1", "Tutorial_monster_yell2"}, 3));
  Arm(ShowEnemyMessageBox(2, {1, 2}, {"Tutorial_monster_yell3", "Tutorial_monster_yell2"}, 3));
  ArmSpringBoardDialogues();

  const ChainRef fail = TutorialNodeCreator::AddEvent(OnGameOver(GameOverState::Fail));
  TutorialNodeCreator::Switch(
      fail, {{FailTimesRange({0, 2}), ShowAVG({"loss1", 10008})},
             {FailTimesRange({3, 7}), ShowAVG({"loss2", 10009})},
             {FailTimesRange({8, std::numeric_limits<int>::max()}), ShowAVG({"loss3", 10010})}});
  Arm({JustPass(), ActiveChain(TutorialNodeCreator::AddNode(fail, EnterScene(-1)))});
  Arm({OnGameOver(GameOverState::Win), PresentTrap(kBoltDoor), PresentTrap(kTinArcher),
       ShowAVG({"guide9", 10015}), EnterScene(0)});
}

void Tutorial_2::Create() {
  Arm({
      OnEnterScene(),
      Reverse(IsUsedUpgrade()),
      ActiveChain(
          Script({OnCandyChanged(false, 5), WaitFrame(3), IsGaming(), PausedDialogue({"update1", 20001})})),
      ActiveChain(Script({OnCandyChanged(false, 3), WaitFrame(3), IsGaming(), Reverse(IsUsedUpgrade()),
                          PausedDialogue({"update2", 20002})})),
      ActiveChain(Script({OnGameOver(GameOverState::Fail), Reverse(IsUsedUpgrade()),
                          WaitForTime(2, Clock::Unscaled), PausedDialogue({"update3", 20003})})),
  });
}

void Tutorial_3::Create() {
  Arm({OnStartGame(), Reverse(IsMode(LevelMode::Hard)), WinTimesRange({0, 0}),
       PausedDialogue({"Fan", 20005})});
}

}  // namespace game::TarnwickTutorial
