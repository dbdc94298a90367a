/*
 * Runs tutorial chains on a small HUD stage: a test arms a list of nodes, sends the event that its
 * first node waits for or lets time pass, and reads from the notes string which nodes were reached
 * and in what order. Chains that begin with JustPass set off while they are being armed; the
 * others wait for a coin change, a game start or a finished trap. The notes keep growing through a
 * test unless it clears them, so an expectation covers what ran before it too. Other tests look at
 * what chains leave behind: pauses, masks, held cells, props and views.
 */
#include "core/GlobalInfos.h"
#include "core/events/LevelLogicEvent.h"
#include "core/events/OperationEvent.h"
#include "core/events/ui/Dialogue.h"
#include "levelmap/TerrainManager.h"
#include "tests/ui/ingame/HudStage.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/lessons/DialogueLessons.h"
#include "tutorial/lessons/Phrases.h"
#include "tutorial/views/OperationTipView.h"

namespace game::TarnwickTutorial {

namespace {

struct Chains : HudStage, testing::Test {
  // The word is copied into the node, since the node runs long after this call has returned.
  Node Note(std::string word) {
    return Do([this, word] { notes += word; });
  }
  static void Start() { EventManager_::Instance().DispatchEvent<OperationEvent::StartGame>(); }
  static void SetCoins(int coins) {
    EventManager_::Instance().DispatchEvent(LevelLogicEvent::CoinChanged{coins});
  }
  // The namespace has to be spelled out, because inside a fixture the bare name Test means
  // testing::Test.
  static ConditionNode Is(bool answer) {
    return TarnwickTutorial::Test([answer] { return answer; });
  }
  using HudStage::Run;
  std::string notes;
};

TEST_F(Chains, RunOnceAtTheirEventAndAgainOnlyAfterAJumpBack) {
  Arm({OnCoin(false, 100), Note("a"), Note("b")});
  // The coins go 99, 100, 250, 200. The first chain writes "ab" at 100 and is done. This one
  // writes "c" at 250, is sent back by Again, and writes another at 200.
  Arm({OnCoin(false, 200), Note("c"), Again()});
  SetCoins(99);
  EXPECT_EQ(notes, "");
  SetCoins(100);
  EXPECT_EQ(notes, "ab");
  SetCoins(250);
  Run(0.1);
  SetCoins(200);
  EXPECT_EQ(notes, "abcc");
}

TEST_F(Chains, ConditionsEndOrJump) {
  // Used twice, as the target of the jump and as a member of the list: When skips "b" and lands on
  // it. The reversed condition is then false and ends the chain before "d".
  const Node later = Note("c");
  Arm({JustPass(), Note("a"), When(Is(true), later), Note("b"), later, Reverse(Is(true)), Note("d")});
  EXPECT_EQ(notes, "ac");
}

TEST_F(Chains, ASwitchRunsItsFirstTrueCaseOrEnds) {
  for (const auto& [first, second, expected] :
       {std::tuple{true, true, "1."}, {false, true, "2."}, {false, false, ""}}) {
    notes.clear();
    const ChainRef chain = TutorialNodeCreator::AddEvent(JustPass());
    // With both cases true just the first one runs. With none true the chain ends, so even the
    // closing dot is missing.
    TutorialNodeCreator::Switch(chain, {{Is(first), Note("1")}, {Is(second), Note("2")}});
    TutorialManager::Instance().AddChain(TutorialNodeCreator::AddNode(chain, Note(".")));
    EXPECT_EQ(notes, expected);
  }
}

TEST_F(Chains, OnlyUnscaledWaitsEndInAPause) {
  Arm({JustPass(), PauseGame()});
  Run(0.1);
  Arm({JustPass(), WaitForTime(0.5f, Clock::Scaled), Note("scaled")});
  Arm({JustPass(), WaitForTime(0.5f, Clock::Unscaled), Note("real")});
  // Twice as long as either wait, so a missing "scaled" is due to the pause and not to a short
  // run.
  Run(1);
  EXPECT_EQ(notes, "real");
}

TEST_F(Chains, APauseEndsABlockThatWaitsForTheLevelsTime) {
  Arm({JustPass(), BlockedPlay(1), Note("on")});
  LevelManager::Instance().Pause("NewEnemyShow");
  Run(0.1);
  EXPECT_FALSE(Open(UIViewName::NoClickMaskView));
  EXPECT_EQ(notes, "");
  LevelManager::Instance().Resume("NewEnemyShow");
  // About 0.2 seconds have run by now, far less than the 1 asked for, so it was the pause that
  // ended the block. The next node still had to wait for Resume.
  Run(0.1);
  EXPECT_EQ(notes, "on");
}

TEST_F(Chains, ARemovalAfterANestedPassStillWaitsForTheFramesEnd) {
  const ChainRef victim = Arm({OnStartGame(), Note("heard"), Again()});
  Arm({JustPass(), ActiveChain(Script({JustPass(), Empty()})), DeactivateChain(victim)});
  // The mark is set before a frame has run; a frame later the start event finds no listener.
  EXPECT_TRUE(victim->IsRemoved);
  Run(0.1);
  Start();
  EXPECT_EQ(notes, "");
}

TEST_F(Chains, AClearFromInsideEndsAllAndFreesThePlayer) {
  Arm({OnStartGame(), Note("heard")});
  // Clear is called by a node of the very chain that it removes. The note behind it must stay
  // unwritten, and the pause and the mask set by the nodes before it must be undone.
  Arm({JustPass(), PauseGame(), BanClickWithMask(false), Do([] { TutorialManager::Instance().Clear(); }),
       Note("went on")});
  Start();
  Run(0.1);
  EXPECT_EQ(notes, "");
  EXPECT_FALSE(LevelManager::Instance().IsPause);
  EXPECT_FALSE(Open(UIViewName::NoClickMaskView));
}

TEST_F(Chains, FreeingTheCellsLeavesTakenOnesTaken) {
  const auto state = [](Int2 cell) -> HoldType& { return TerrainManager::Instance().GetTile(cell)->isHold; };
  state({2, 1}) = HoldType::Hold;
  Arm({JustPass(), SetTilePlaceState({2, 3}, true, true)});
  EXPECT_EQ(state({2, 2}), HoldType::Hold);
  EXPECT_EQ(state({2, 3}), HoldType::Empty);
  TrapBase& trap = Hold(kSpike, {2, 2});
  // Both cells read Hold, yet the one held by the lesson answers NotAtArrow and the one taken by
  // hand RoadHold. Freeing must respect the same difference.
  EXPECT_EQ(trap.CheckValid(), PlaceValidType::NotAtArrow);
  trap.GetTransform().SetPosition(Place({2, 1}));
  EXPECT_EQ(trap.CheckValid(), PlaceValidType::RoadHold);
  Arm({JustPass(), SetTilePlaceState({2, 3}, false, true)});
  EXPECT_EQ(state({2, 2}), HoldType::Empty);
  EXPECT_EQ(state({2, 1}), HoldType::Hold);
}

TEST_F(Chains, AFreePropComesAgainOnlyWhenUsedUp) {
  const auto give = [] { Arm({JustPass(), GiveFreePropOnlyOnce(2004, 2, true)}); };
  give();
  // The second gift adds nothing, so the count is 2 and not 4.
  give();
  EXPECT_EQ(GameDataTool::GetROIItemCount(2004), 2);
  GameDataTool::ModifyROIItemCount(2004, -2, PropComeFromType::Null, PropCostForType::InGame);
  give();
  EXPECT_EQ(GameDataTool::GetROIItemCount(2004), 2);
}

TEST_F(Chains, ATipThatPointsAtNothingCanBeTappedAwayButNotAtOnce) {
  Arm({JustPass(), AskForButton("Button-Confirm", "Tutorial_Tip_WallTrap_2"), Note("on")});
  Button& mask = *Part(UIViewName::DialogTipView, "MaskWithHollow").Get<Button>();
  // Too early: this click is lost, and 0.6 seconds later the chain still stands at the tip.
  mask.Click();
  Run(0.6);
  EXPECT_EQ(notes, "");
  mask.Click();
  Run(0.1);
  EXPECT_EQ(notes, "on");
}

TEST_F(Chains, AMaskOnACardEndsWithItsTime) {
  OpenHud();
  Arm({JustPass(), MaskHoldTrapUI(kBoard, 1, true), Note("on")});
  Run(0.5);
  EXPECT_EQ(notes, "");
  Run(0.6);
  EXPECT_EQ(notes, "on");
}

TEST_F(Chains, AReminderExplainsAgainWhileTheLevelWaits) {
  GameDataTool::AddToDoOperation(static_cast<int>(OperationTipType::MoveTrap));
  OpenHud();
  Part(UIViewName::TutorialTipIcon, "Root/BG").Get<Button>()->Click();
  Run(0.5);
  EXPECT_FALSE(Open(UIViewName::TutorialTipIcon));
  EXPECT_TRUE(LevelManager::Instance().IsPause);
  Open(UIViewName::OperationTipView)->Cancel();
  EXPECT_FALSE(LevelManager::Instance().IsPause);
  EXPECT_TRUE(GameDataTool::ContainsTodoOperation(static_cast<int>(OperationTipType::MoveTrap)));
}

TEST_F(Chains, ATrapFacesACellThoughItsDirectionIsAHairShort) {
  Arm({CheckTrapPlaceForward(kAnyTrap, Terrain().GetTile({1, 2})->type, false), Note("wall"), Again()});
  TrapBase& trap = *TrapManager::Instance().GetTrap(kBoard)->GetInChildren<TrapBase>();
  trap.GetTransform().SetPosition(Place({3, 2}));
  trap.Place(false, false);
  // At 0.1 degrees the main part of the direction is cos(0.1°), about 0.9999985. Cut to a whole
  // number it would be 0, and the trap would seem to face its own cell.
  for (const auto& [yaw, expected] : {std::pair{90.0f, ""}, {0.1f, "wall"}}) {
    trap.GetTransform().SetLocalEulerAngles({0, yaw, 0});
    EventManager_::Instance().DispatchEvent(TrapEvent::TrapCreateEnd{&trap});
    EXPECT_EQ(notes, expected);
  }
}

TEST_F(Chains, TheGuidesViewHearsNoDialogueOnceItIsGone) {
  GameDataTool::ViewAVG(10001);
  // The flag is cleared before the event, so a true from an earlier call can't pass for a new one.
  const auto isHeard = [] {
    GlobalInfos::Set(GameDataAttribute::IsViewTutorialDialog, false);
    EventManager_::Instance().DispatchEvent(UIEvent::EndAVG{7});
    return GlobalInfos::Get(GameDataAttribute::IsViewTutorialDialog);
  };
  for (const bool isDestroyed : {false, true}) {
    const OpenedView view = UIManager::OpenView(UIViewName::TutorialAVGPreload);
    EXPECT_TRUE(isHeard());
    // Closing and destroying are separate ways out, and after either the view must have stopped
    // listening.
    isDestroyed ? Destroy(&view->Owner()) : view->CloseSelf();
    Run(0.5);
    EXPECT_FALSE(isHeard());
  }
}

TEST_F(Chains, LessonsThatNoLevelHasCanBeArmed) {
  Tutorial_1::Create();
  Tutorial_2::Create();
  Tutorial_3::Create();
  Tutorial_Operation::CreateAutoAttack();
  EventManager_::Instance().DispatchEvent(TrapEvent::FinishSelectingTraps{});
  Run(0.5);
  ASSERT_TRUE(Open(UIViewName::OperationTipView));
  Open(UIViewName::OperationTipView)->Cancel();
  Run(0.1);
  EXPECT_TRUE(GameDataTool::IsViewedTutorial(Record::OP_AutoAttack));
}

}  // namespace

}  // namespace game::TarnwickTutorial
