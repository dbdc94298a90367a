/*
 * Builds three lessons that speak to the player in dialogues. Each Create arms chains that wait
 * for a level event, test whether the hint is due, and then play their steps in order. Chains made
 * with Script start only when a running chain reaches ActiveChain, so a later hint listens only
 * from the point where it can matter. Texts and mask times come from the data struct of each
 * lesson.
 */
#include "tutorial/lessons/DialogueLessons.h"

#include "tutorial/TutorialManager.h"
#include "tutorial/lessons/Phrases.h"
#include "ui/screens/rewards/NewTrapView.h"

namespace game::TarnwickTutorial {

namespace {

Steps PausedDialogue(AVGData dialogue) { return {PauseGame(), ShowAVG(std::move(dialogue)), ResumeGame()}; }

Node PresentTrap(int trapID) { return OpenUI(UIViewName::NewTrapView, NewTrapView::Params{trapID}, true); }

void ArmSpringBoardDialogues(const TutorialData_1& data) {
  const std::vector<Int2> shore = {{4, 2}, {5, 2}, {6, 2}};
  // Goes on only when the place button is pressed off the shore. The mark on the shore is then
  // cleared by whichever comes first: the board being set, or 5 seconds on the scaled clock.
  const ChainRef placeButton = Script({
      OnClickPlaceButton(kSpringBoard),
      Reverse(IsTargetTileIndex(shore)),
      PauseGame(),
      ShowAVG(data.chain6_avg1),
      ShowTerrainTip(shore, false),
      ResumeGame(),
      ActiveChain(Script({OnTrapCreateEnd(kSpringBoard), ShowTerrainTip({}, true)})),
      WaitForTime(5, Clock::Scaled),
      ShowTerrainTip({}, true),
  });
  const Node placed = CheckTrapPlaceForward(kSpringBoard, TileType::Water, true);
  // A wrong cell leads back to placed, so the dialogue plays only once the board stands on the
  // shore.
  const ChainRef facing =
      Script({placed, Unless(IsTargetTileIndex(shore), placed), PausedDialogue(data.chain8_avg1)});
  Arm({
      OnCoin(false, 80),
      PauseGame(),
      PresentTrap(kSpringBoard),
      AddHoldTrap(kSpringBoard, false),
      ShowAVG(data.chain7_avg2),
      ResumeGame(),
      WaitFrame(10),
      PauseGame(),
      MaskHoldTrapUI(kSpringBoard, data.chain7_maskTime2, false),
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
  // A jump target: a replay skips the opening and starts at this point.
  const Node cards = Empty();
  Arm({
      OnEnterScene(),
      HideTrapOperation(OperatorMaskEnum::upgrade),
      When(IsReplayed(), cards),
      WaitForTime(2, Clock::Unscaled),
      ShakeCamera(1, 0.4f, 0.03f),
      ShowAVG(data.chain1_avg7),
      PresentTrap(kPins),
      cards,
      AddHoldTrap(kPins, false),
      ShowAVG(data.chain1_avg2),
      MaskHoldTrapUI(kPins, data.chain1_maskTime2, false),
      MoveCreatingTrap({3, 2}),
      StartGame(),
  });
  Arm({OnTrapCreateEnd(kPins), ShowAVG(data.chain1_avg3)});
  Arm(ShowEnemyMessageBox(1, {1, 2}, data.round1Msg, 3));
  Arm(ShowEnemyMessageBox(2, {1, 2}, data.round2Msg, 3));
  ArmSpringBoardDialogues(data);

  const ChainRef fail = TutorialNodeCreator::AddEvent(OnGameOver(GameOverState::Fail));
  // Both ends of a range count, so the three leave no gap: a count of 2 gets the first dialogue, 3
  // the second, 8 the third.
  TutorialNodeCreator::Switch(
      fail, {{FailTimesRange({0, 2}), ShowAVG(data.chain11_avg1)},
             {FailTimesRange({3, 7}), ShowAVG(data.chain11_avg2)},
             {FailTimesRange({8, std::numeric_limits<int>::max()}), ShowAVG(data.chain11_avg3)}});
  TutorialManager::Instance().AddChain(TutorialNodeCreator::AddNode(fail, EnterScene(-1)));
  Arm({OnGameOver(GameOverState::Win), PresentTrap(kBoltDoor), PresentTrap(kTinArcher),
       ShowAVG(data.chain12_avg1), EnterScene(0)});
}

void Tutorial_2::Create() {
  // The hints at 3 candies and at a loss test for upgrades again, since the player may have used
  // one after the level began.
  Arm({
      OnEnterScene(),
      Reverse(IsUsedUpgrade()),
      ActiveChain(Script({OnCandyChanged(false, 5), WaitFrame(3), IsGaming(), PausedDialogue(data.avg0)})),
      ActiveChain(Script({OnCandyChanged(false, 3), WaitFrame(3), IsGaming(), Reverse(IsUsedUpgrade()),
                          PausedDialogue(data.avg3)})),
      ActiveChain(Script({OnGameOver(GameOverState::Fail), Reverse(IsUsedUpgrade()),
                          WaitForTime(2, Clock::Unscaled), PausedDialogue(data.avg4)})),
  });
}

void Tutorial_3::Create() {
  // The conditions stand before the dialogue: one that fails ends the chain before anything is
  // paused.
  Arm({OnStartGame(), Reverse(IsMode(LevelMode::Hard)), WinTimesRange({0, 0}),
       PausedDialogue(data.chain1_avg1)});
}

}  // namespace game::TarnwickTutorial
