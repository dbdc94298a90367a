// Lessons in the whole game. tests/scripts/journey.txt and lessons-*.txt play each of them to its end.
#include "config/EnemyTables.h"
#include "config/TutorialTables.h"
#include "core/UIViewName.h"
#include "core/events/OperationEvent.h"
#include "core/events/TutorialEvent.h"
#include "engine/assets/Assets.h"
#include "engine/assets/WrittenAssets.h"
#include "engine/picture/Camera.h"
#include "levelmap/TerrainManager.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameData.h"
#include "story/cameras/CameraController.h"
#include "story/dialogue/AVGDialogView.h"
#include "tests/level/RunStage.h"
#include "traps/TrapBase.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialsCreator.h"
#include "tutorial/lessons/DialogueLessons.h"
#include "tutorial/lessons/Phrases.h"

namespace game::TarnwickTutorial {

namespace {

// The tips of the first lesson. From kCards on they come again when it is begun anew.
const std::vector<std::string> kFirstLesson = {"Tutorial_Tip_L0_0",
                                               "Tutorial_Tip_L0_1",
                                               "Tutorial_Tip_L0_2",
                                               "Tutorial_Tip_L0_3",
                                               "Tutorial_Tip_L0_4",
                                               "Tutorial_Tip_NewTech_1",
                                               "-",
                                               "Tutorial_Tip_L0_6",
                                               "Tutorial_Tip_L0_10",
                                               "Tutorial_Tip_NewTech_3",
                                               "-"};
// Indices into the list above: 4 is Tutorial_Tip_L0_4 and 7 is Tutorial_Tip_L0_6. A tip put in or
// taken out before them shifts both, and with them sums such as kFirstWave + 2, which is
// Tutorial_Tip_NewTech_3.
constexpr size_t kCards = 4, kFirstWave = 7;

struct Lessons : RunStage, testing::Test {
  // The step at "to" is left open: FollowTips(0, kFirstWave) does steps 0 to 6 and leaves
  // Tutorial_Tip_L0_6 to come. With from equal to to, nothing is played.
  void FollowTips(size_t from, size_t to) {
    for (size_t step = from; step < to; ++step) Play("follow " + kFirstLesson[step] + " 90");
  }
  // Takes a share of the window, so it hits the same spot at any size: in a window of 1000 by 800,
  // {0.8, 0.75} is the point (800, 600). Press and release get a frame each, or the game would not
  // see the button go down.
  void TapAt(Vec2 share) {
    Input::MovePointer(
        {share.x * static_cast<float>(Screen::Size().x), share.y * static_cast<float>(Screen::Size().y)});
    for (const bool isDown : {true, false}) {
      Input::SetButton(0, isDown);
      Step();
    }
  }
  // False while no tip is open. Steps 6 and 10 are both written "-" and compared alike, so this
  // can't tell one from the other.
  static bool IsAt(size_t step) {
    IUIView* tip = FindOpen(UIViewName::DialogTipView);
    return tip && tip->As<DialogTipView>()->UIParameters().dialogKey ==
                      (kFirstLesson[step] == "-" ? "" : kFirstLesson[step]);
  }
  // All that nobody has asked for. Escape opens the menu, and closes it again, only where no lesson leads.
  void Fidget() {
    Play("key Escape\nkey 1");
    if (FindOpen(UIViewName::PauseMenu)) Press("PauseMenu/Root/Container/Resume");
    // If a trap is in hand by now, it is put back, so that the tap below doesn't meet its
    // controls.
    if (FindOpen(UIViewName::TrapControl)) Play("key Escape");
    TapAt({0.8f, 0.75f});
  }
  void ExpectFreeToWin() {
    EXPECT_EQ(TrapCount(), 2u);
    GameData& player = *GameDataTool::Record();
    // Reset in the stored record before the level is won, so the 1 that is read back from storage
    // below must have been written during the win.
    player.firstEnterGame = 0;
    GameDataTool::Save(false);
    EXPECT_TRUE(DefendUntil([] { return FindOpen(UIViewName::LevelPassPanel) != nullptr; }));
    // Should the game end now, the next start doesn't begin with this lesson again.
    const auto stored = DataArchiveManager::Instance().LoadByPath<GameData>(player.DataPath(), false);
    EXPECT_EQ(stored->firstEnterGame, 1);
  }
};

TEST_F(Lessons, NoStepOfTheFirstOneIsSpoiltByTapsElsewhereOrKeys) {
  Play("answer off\nenter 20001");
  ASSERT_TRUE(WaitFor(UIViewName::NoClickMaskView));
  for (size_t step = 0; step < kFirstLesson.size(); ++step) {
    SCOPED_TRACE(step);
    // The fidgeting goes on while the next tip is still to come. The limit of 400 rounds makes a
    // stuck lesson fail instead of running forever.
    for (int tries = 0; !IsAt(step); ++tries) {
      ASSERT_LT(tries, 400);
      Fidget();
    }
    Play("wait-for tip " + kFirstLesson[step]);
    Fidget();
    Step();
    if (IsAt(step)) FollowTips(step, step + 1);  // else any tap takes it away
  }
  ExpectFreeToWin();
}

TEST_F(Lessons, TheFirstTrapsCardMayBeClickedInsteadOfDragged) {
  Play("answer off\nenter 20001");
  FollowTips(0, kCards + 1);
  // The click takes the place of following step 5. Step 6, the "-", must still come afterwards and
  // lead to one standing trap.
  Play("wait-for tip Tutorial_Tip_NewTech_1\nclick TrapCard/Background\nfollow -\nexpect traps 1");
}

TEST_F(Lessons, TheFirstOneCanBeBegunAnewAtAnyStep) {
  Play("answer off\nenter 20001");
  FollowTips(0, kCards);
  // Each round walks from step 4 to the step under test, waits until its tip is open and restarts
  // there. The first round has nothing to walk, and each later one also proves that the restart
  // before it led back to step 4.
  for (size_t step = kCards; step < kFirstLesson.size(); ++step) {
    SCOPED_TRACE(step);
    FollowTips(kCards, step);
    Play("wait-for tip " + kFirstLesson[step] + " 90");
    LevelManager::Instance().Restart(true);
  }
  FollowTips(kCards, kFirstLesson.size());
  ExpectFreeToWin();
}

TEST_F(Lessons, TheFirstOneGoesOnWhereverThePlayerHasLooked) {
  for (const Key way : {Key::W, Key::A}) {
    SCOPED_TRACE(static_cast<int>(way));
    Play("answer off\nenter 20001");
    // Steps 0 to 8 are done here, so the view is moved away just before Tutorial_Tip_NewTech_3 has
    // to point at something.
    FollowTips(0, kFirstWave + 2);
    Input::SetKey(way, true);
    // Named with its class because testing::Test has a Run of its own, which would make the bare
    // name ambiguous.
    RunStage::Run(3);
    Input::SetKey(way, false);
    FollowTips(kFirstWave + 2, kFirstLesson.size());
    ExpectFreeToWin();
  }
}

TEST_F(Lessons, WhoCallsTheSecondWaveUnaskedIsntAskedForIt) {
  Play("answer off\nenter 20001");
  FollowTips(0, kFirstWave);
  Play("click NextWave/Root/NextWaveBtn 60");
  FollowTips(kFirstWave, kFirstWave + 1);
  // Step 8, Tutorial_Tip_L0_10, is left out. It asks for the wave that has already been called, so
  // waiting for it here would fail.
  FollowTips(kFirstWave + 2, kFirstLesson.size());
  ExpectFreeToWin();
}

TEST_F(Lessons, TheNextWaveCanBeCalledThoughAThiefHasGotPastTheFirstTrap) {
  Play("answer off\nenter 20001");
  FollowTips(0, kFirstWave);
  ASSERT_TRUE(RunUntil([] { return !EnemyGenerator::Instance().EnemyList().empty(); }, 60));
  RunStage::Run(1);
  // Puts the first thief far along by hand, which spares the test from depending on how the fight
  // goes.
  EnemyGenerator::Instance().EnemyList().front()->GetTransform().SetPosition(
      TerrainManager::Instance().GetTile({4, 8})->CraftPos());
  // Step 7 isn't followed here; the lesson has to offer step 8 all the same, and following it must
  // start round 2.
  FollowTips(kFirstWave + 1, kFirstWave + 2);
  Play("wait 1\nexpect round 2");
  EXPECT_FALSE(GlobalInfos::Get(LevelLogicAttribute::IsInGenerateInterval));
}

TEST_F(Lessons, NoneWaitsForWhatCantBeDone) {
  // Follows the steps before the given one and then merely waits for that one's tip: first(6) does
  // steps 0 to 5 and leaves the tip of step 6 open and unanswered.
  const auto first = [](size_t steps) {
    std::string lines = "answer off\nenter 20001";
    for (size_t step = 0; step < steps; ++step) lines += "\nfollow " + kFirstLesson[step] + " 90";
    return lines + "\nwait-for tip " + kFirstLesson[steps] + " 90";
  };
  const std::string confirm = "\nclick OperationTipView/Background/ConfirmBtn 40\n";
  for (const std::string& lines :
       {first(kFirstWave - 1), first(kFirstWave + 1), first(kFirstWave + 2),
        "forget 10\nanswer on\nenter 201" + confirm + "wait-for tip Tutorial_Tip_WallTrap_1",
        "forget 13\nanswer on\nenter 104" + confirm +
            "follow Tutorial_Tip_MoveTrap_1\nfollow Tutorial_Tip_MoveTrap_3\nwait-for tip "
            "Tutorial_Tip_MoveTrap_3"}) {
    SCOPED_TRACE(lines);
    Play(lines);
    const DialogTipView* tip = FindOpen(UIViewName::DialogTipView)->As<DialogTipView>();
    const Ref<Transform> asked = tip->UIParameters().hollows.at(0).Find();
    // Shrunk to nothing, the thing that the tip points at can't be clicked any more. The lesson
    // has to notice, give up within the wait below and hand back what it had seized: mask, pause,
    // camera, panel and reserved cells.
    asked->SetLocalScale({0, 0, 0});
    Play("wait 2");
    asked->SetLocalScale({1, 1, 1});  // for the next level
    EXPECT_FALSE(FindOpen(UIViewName::DialogTipView) || FindOpen(UIViewName::NoClickMaskView));
    EXPECT_FALSE(LevelManager::Instance().IsPause || CameraController::Instance().IsOccupied);
    EXPECT_TRUE(FindOpen(UIViewName::GamingPanel)->Owner().IsActive());
    for (const Int2 cell : TerrainManager::Instance().Tiles.Cells())
      EXPECT_FALSE(TerrainManager::Instance().Tiles[cell]->isReserved);
    // A tutorial level must also have been started by then, while in another level the start may
    // still lie ahead.
    EXPECT_TRUE(Level().IsStart || !LevelManager::Instance().IsTutorial());
  }
}

TEST_F(Lessons, TheFingerFollowsItsButtonWhenTheWindowChanges) {
  Play("answer off\nenter 20001");
  FollowTips(0, kFirstWave - 1);
  // The tip is already open when the window shrinks, so following it works only if its place is
  // worked out anew for 1024 by 768.
  Play("wait-for tip -\nscreen 1024 768\nfollow -\nexpect traps 1");
}

TEST_F(Lessons, WhoPausesTheFirstWaveSeesThatHeHas) {
  Play("answer off\nenter 20001");
  FollowTips(0, kFirstWave);
  Play("wait 2\nkey Space\nwait 1");
  EXPECT_TRUE(LevelManager::Instance().IsPause);
  // The key set the pause and the button lifts it, so both must act on the same state while the
  // lesson is running.
  Press("GamingPanel/UpBar/OperatorGroup/Button-Pause");
  EXPECT_FALSE(LevelManager::Instance().IsPause);
}

TEST_F(Lessons, AHastyTapOnTheFanOpensNoSecondMenu) {
  Play("forget 13\nanswer on\nenter 104\nclick OperationTipView/Background/ConfirmBtn 40");
  // The third tip comes up repeatedly under the same key: it is followed twice here and awaited
  // once more below.
  for (const char* tip : {"1", "3", "3"}) Play(std::string("follow Tutorial_Tip_MoveTrap_") + tip);
  Play("wait-for tip Tutorial_Tip_MoveTrap_3");
  const Vec3 place = TrapInHand()->GetTransform().Position();
  // The viewport runs from 0 to 1 each way, so multiplying by the window's size gives the pixel
  // where the trap is seen.
  const Vec2 seen = CameraController::Instance().MainCamera()->WorldToViewport(place).XY();
  const Int2 window = Screen::Size();
  Input::MovePointer(seen * Vec2{static_cast<float>(window.x), static_cast<float>(window.y)});
  Input::SetButton(0, true);
  Step();
  FindOpen(UIViewName::TrapControl)->Cancel();  // with the finger still on the fan
  // With the controls gone, this release lands on the bare fan. It ends a press that began under
  // another view and must not count as a tap on the trap.
  Input::SetButton(0, false);
  Step();
  EXPECT_FALSE(FindOpen(UIViewName::TrapOperationView));
}

TEST_F(Lessons, ALostOneBeginsAgainAtTheCards) {
  Play("answer off\nenter 20001");
  FollowTips(0, kFirstWave);
  Play("wait 2");
  LoseCandy(6);
  // Losing the 6 candies begins the level anew at step 4. The trap placed before the loss must be
  // gone, so after steps 4 to 6 there is one trap and not two, and the health is back at 6.
  FollowTips(kCards, kFirstWave);
  EXPECT_EQ(Level().CurrentHealth, 6);
  EXPECT_EQ(TrapCount(), 1u);
}

TEST_F(Lessons, TheFirstWaveEndsThoughMoreHaveFallenThanItBrought) {
  Play("answer off\nenter 20001");
  FollowTips(0, kFirstWave);
  // Takes the lesson away first, so that no step of it can bring on the second round. The extra
  // thieves are armed afterwards, because Clear would have removed their chain as well.
  TutorialManager::Instance().Clear();
  Arm({JustPass(), GenerateEnemy({{2, 0}, {4, 9}, 0, {{1, 2}}}, false)});
  EXPECT_TRUE(DefendUntil([] { return Level().CurrentRound == 2; }, 30));
}

TEST_F(Lessons, AThiefWhoGetsPastThePinsBringsTheSpringBoardEarly) {
  Play("answer off\nenter 20001");
  FollowTips(0, kFirstWave + 2);
  Arm({JustPass(), GenerateEnemy({{2, 3}, {4, 9}, 0, {{1, 1}}}, false)});
  // Elsewhere this tip is given a limit of 90. Here it must come within 6, and round 2 must have
  // begun with it.
  Play("wait-for tip Tutorial_Tip_NewTech_3 6\nexpect round 2");
}

TEST_F(Lessons, TheFirstFlyerAndTheFirstStrongerWaveAreExplained) {
  constexpr int kBalloonThief = 5;
  // Rewrites the waves so that the test knows when each lesson is due: the first round brings
  // nothing but balloon thieves, the later ones a single thief of kind 1 per queue, and round 2
  // alone carries a buff.
  Change<EnemyGeneratorInfoTable>([](EnemyGeneratorInfo& wave) {
    for (auto& queue : wave.EnemyNum) queue = {{wave.Round == 1 ? kBalloonThief : 1, 1}};
    wave.AdditionalBuff.clear();
    if (wave.Round == 2) wave.AdditionalBuff = {{{"Health", 10}}};
  });
  Play("choose 9 20\nforget 11 152\nanswer on\nenter 203\nfollow Tutorial_Tip_AttackFly 90");
  Play("follow Tutorial_Tip_L1_1 120\nexpect viewed 152");
  Press("OperationTipView/Background/ConfirmBtn");
  Play("expect viewed 11");
  EXPECT_FALSE(LevelManager::Instance().IsPause);
  // Confirming the page lets the level go on but doesn't count as upgrading, so the task stays on
  // the list.
  EXPECT_TRUE(GameDataTool::ContainsTodoOperation(static_cast<int>(OperationTipType::UpgradeTrap)));
}

TEST_F(Lessons, NonePointsAtCellsOfAMapThatThePlayerHasDrawn) {
  const std::string map = "TerrainData/Level201.csv";
  Play("answer on\nforget 10");
  // Writes the map's own text back unchanged. The cells are the same in both passes, so what
  // silences the lesson is that a written map exists, not what is in it.
  ASSERT_TRUE(Assets::Write(map, Assets::Load<TextAsset>(map)->text));
  for (const bool isOwn : {true, false}) {
    Play("enter 201");
    // The two must differ: with the written map the page stays away for the whole 15, and once the
    // map is removed it has to open.
    EXPECT_NE(RunUntil([] { return FindOpen(UIViewName::OperationTipView) != nullptr; }, 15), isOwn);
    WrittenAssets::Remove(map);
  }
}

TEST_F(Lessons, OneWhoseCellIsTakenLeavesThePlayerFree) {
  Play("forget 10\nanswer on\nenter 201");
  ASSERT_TRUE(WaitFor(UIViewName::OperationTipView));
  const TutorialsLevelMap* lesson = CfgManager::GetTable<TutorialsLevelMapTable>().GetRecord(201);
  // Taken while the page is still open, so the lesson must look at the cell when it gets there and
  // not just when it begins. The cell is read from the level's row, which keeps the test right if
  // the table changes.
  TerrainManager::Instance().GetTile({lesson->Params[0][0], lesson->Params[0][1]})->isHold = HoldType::Hold;
  Press("OperationTipView/Background/ConfirmBtn");
  Play("wait 2");
  EXPECT_FALSE(FindOpen(UIViewName::DialogTipView));
  EXPECT_FALSE(LevelManager::Instance().IsPause);
}

TEST_F(Lessons, APropIsTaughtOnceNoChoiceOfCardsHidesIt) {
  Change<GlobalSettingTable>([](GlobalSetting& row) { row.InStartCardBox = {1, 1}; });
  for (const EnemyInfo& kind : CfgManager::GetTable<EnemyInfoTable>()) GameDataTool::SetNewEnemy(kind.ID);
  Play("give passed 106\nforget 31\nanswer on\nenter 107");
  ASSERT_TRUE(WaitFor(UIViewName::PreparationView));
  Play("answer off");
  Press("PreparationView/Button-Start");
  ASSERT_TRUE(WaitFor(UIViewName::CardSelectingView));
  // The choice of cards is left open on purpose. The tip has to hold back for as long as it would
  // be hidden, and then come once the view is closed.
  Play("wait 5");
  EXPECT_FALSE(FindOpen(UIViewName::DialogTipView));
  FindOpen(UIViewName::CardSelectingView)->CloseSelf();
  Play("follow Tutorial_InGameProp_Tip_P2_1 20");
}

TEST_F(Lessons, APropGoesWhereItReachesThievesAndNoTrapStands) {
  Play("give passed 108\nforget 30\nanswer on\nenter 203\nwait-for tip Tutorial_InGameProp_Tip_P1_1 120");
  const auto tile = [](Int2 cell) { return TerrainManager::Instance().GetTile(cell); };
  const Int2 farOff{2, 8};
  const Vec3 crowd = tile(farOff)->CraftPos();
  // Gathers the thieves on one cell, so that there is a single spot which the prop has to reach.
  for (const auto& thief : EnemyGenerator::Instance().EnemyList()) thief->GetTransform().SetPosition(crowd);
  // Takes the crowd's own cell and {2, 9} beside it. The prop then has to settle on another cell
  // that is free and still less than 1.1 away from the crowd.
  for (const Int2 taken : {farOff, farOff + Int2{0, 1}}) tile(taken)->isHold = HoldType::Hold;
  Play("follow Tutorial_InGameProp_Tip_P1_1\nwait-for tip Tutorial_InGameProp_Tip_P1_2");
  const Vec3 place = TrapInHand()->GetTransform().Position();
  EXPECT_EQ(TerrainManager::Instance().GetTileAt(place)->isHold, HoldType::Empty);
  EXPECT_LT(Distance(place, crowd), 1.1f);
}

TEST_F(Lessons, TheFansPageWaitsForALevelThatItIsTakenInto) {
  Play("forget 151\nanswer on\nenter 105\nwait-for level 105 30\nwait-for round 1 90");
  // Level 105 has got to round 1 by now without the page being marked as viewed, so it is still
  // there for level 106.
  EXPECT_FALSE(GameDataTool::IsViewedTutorial(Record::FEATURE_Fan));
  Play("choose 1 22\nenter 106");
  Press("TutorialI/Background/ConfirmBtn");
  Play("wait 0.2\nexpect viewed 151");
}

TEST_F(Lessons, WhoHasUpgradedATrapIsNotToldHow) {
  for (const bool hasUpgraded : {false, true}) {
    GlobalInfos::Set(GameDataAttribute::Tutorial_IsUseUpgrade, hasUpgraded);
    Play("level 104\nanswer off");
    // Created before the event is sent, since a chain hears nothing that happened before it was
    // armed.
    Tutorial_Operation::CreateUpgradeTrap();
    EventManager_::Instance().DispatchEvent<TutorialEvent::GenerateFirstBuffEnemy>();
    ASSERT_TRUE(WaitFor(UIViewName::DialogTipView));
    Play("wait 1");
    TapAt({0.8f, 0.75f});
    Play("wait 1");
    // Both passes show the first tip, which a tap anywhere takes away. After that the page and its
    // pause come just for a player who hasn't upgraded yet, hence the two checks for unlike
    // values.
    EXPECT_NE(FindOpen(UIViewName::OperationTipView) != nullptr, hasUpgraded);
    EXPECT_NE(LevelManager::Instance().IsPause, hasUpgraded);
  }
}

TEST_F(Lessons, EachRefusedPlaceOfAWallTrapExplainsWalls) {
  constexpr int kPins = 1, kBoltDoor = 9;
  Play("level 104\nplace 9 3 2\nanswer off");
  const Int2 road{4, 1}, takenWall{3, 2};
  // The bolt door is refused on the road and on a wall that is taken, and explained both times.
  // The pins are refused on the same wall without a page, so the explanation depends on the trap
  // and not on the refusal.
  for (const auto& [trap, cell] : {std::pair(kBoltDoor, road), {kBoltDoor, takenWall}, {kPins, takenWall}}) {
    SCOPED_TRACE(Format("{0} on {1}", trap, cell.x));
    Play(Format("drag-card {0} {1} {2}\nclick TrapControl/Button-Confirm\nwait 0.5", trap, cell.x, cell.y));
    EXPECT_EQ(FindOpen(UIViewName::OperationTipView) != nullptr, trap == kBoltDoor);
    if (trap == kBoltDoor) Press("OperationTipView/Background/ConfirmBtn");
    // A refused trap stays in hand, and Escape has to put it away before the next card is dragged.
    EXPECT_TRUE(TrapInHand());
    Play("wait 0.5\nkey Escape");
  }
  EXPECT_EQ(TrapCount(), 2u);  // one is the level's
}

TEST_F(Lessons, WhoMovesTheViewByKeysHasLookedAround) {
  constexpr int kLookAround = static_cast<int>(OperationTipType::AdjustView);
  Play("level 104\nanswer off");
  GameDataTool::AddToDoOperation(kLookAround);
  // Two of the operations are reported directly and must not be enough. Moving the view with a
  // real key then completes the task.
  for (const int turnedAndZoomed : {1, 2}) GameDataTool::AddCameraOperation(turnedAndZoomed);
  EXPECT_TRUE(GameDataTool::ContainsTodoOperation(kLookAround));
  Input::SetKey(Key::D, true);
  Step();
  Step();
  Input::SetKey(Key::D, false);
  EXPECT_FALSE(GameDataTool::ContainsTodoOperation(kLookAround));
}

TEST_F(Lessons, TheFlightBeforeTheFirstShowsTheMapsWholeDepth) {
  Play("answer off\nenter 20001\nwait-for view LevelTitleView 30");
  const Bounds map = TerrainManager::Instance().BoundingBox();
  // Tests the middle of each side of the map: with a centre of 5 and an extent of 5 these lie at 0
  // and 10. Just the height on the screen is checked, so the map may still reach beyond the left
  // and right edges.
  for (const Vec3 side : {Vec3(-1, 0, 0), Vec3(1, 0, 0), Vec3(0, 0, -1), Vec3(0, 0, 1)}) {
    const Vec3 edge = map.center + side * map.extents;
    const float height = CameraController::Instance().MainCamera()->WorldToViewport(edge).y;
    EXPECT_TRUE(height > -0.01f && height < 1) << height;
  }
}

TEST_F(Lessons, TheLabsWaitUntilThePlayerCanPay) {
  using Creator = TutorialsCreator;
  Play("level 104\nforget 106 108\nset item 1002 0\nset item 5101 0");
  GameDataTool::RemoveTrap(kDeskFan);
  // Counts the steps that lead to both labs as done, so that the two items set to 0 above are what
  // still holds the lessons back.
  for (const Record led : {Record::INTERFACE_LeaveSettlementToLab2, Record::INTERFACE_LeaveSettlementToLab3})
    GameDataTool::ViewTutorial(led);
  // Neither check may pass yet, whereas both must pass once the items are there.
  EXPECT_FALSE(Creator::CheckLabTutorial2() || Creator::CheckLabTutorial3());
  Play("set item 1002 100\nset item 5101 5");
  EXPECT_TRUE(Creator::CheckLabTutorial2() && Creator::CheckLabTutorial3());
}

TEST_F(Lessons, ThoseInDialoguesWaitForWhatTheGuideSays) {
  // Tells whether a dialogue came, held the level and let it go on within 2 after being finished.
  // It gives false if none opened, so the caller's check fails instead of reading a missing view.
  const auto hear = [this] {
    if (!WaitFor(UIViewName::AVGDialog)) return false;
    EXPECT_TRUE(LevelManager::Instance().IsPause);
    FindOpen(UIViewName::AVGDialog)->As<AVGDialogViewBase>()->Finish();
    return RunUntil([] { return !LevelManager::Instance().IsPause; }, 2);
  };
  Play("level 104\nwait-for round 1 30\nanswer off");
  Tutorial_3::Create();
  Tutorial_2::Create();
  EventManager_::Instance().DispatchEvent<OperationEvent::StartGame>();
  EXPECT_TRUE(hear());
  // The level was loaded before the lesson was created, so the event is sent again by hand for the
  // chain to hear it.
  EventManager_::Instance().DispatchEvent<OperationEvent::LoadLevel>();
  LoseCandy(1);
  EXPECT_TRUE(hear());
}

TEST_F(Lessons, TheFirstInDialoguesLeadsToItsTrapAndIsWon) {
  Play("level 104\nanswer off");
  Tutorial_1::Create();
  EventManager_::Instance().DispatchEvent<OperationEvent::LoadLevel>();
  // Returns nothing because ASSERT_TRUE needs a void function, and a failure there leaves just
  // this lambda. A dialogue has to be finished, while another kind of view, for which As gives
  // null, is simply closed.
  const auto dismiss = [this](std::string_view view) {
    ASSERT_TRUE(WaitFor(view)) << view;
    if (auto* dialogue = FindOpen(view)->As<AVGDialogViewBase>())
      dialogue->Finish();
    else
      FindOpen(view)->CloseSelf();
    Play("wait 1");
  };
  for (const auto view : {UIViewName::AVGDialog, UIViewName::NewTrapView, UIViewName::AVGDialog})
    dismiss(view);
  // The lesson holds the level back until the masked card is pressed. That one press both takes
  // the trap in hand and starts the level.
  EXPECT_FALSE(Level().IsStart);
  Press("MaskUIView/Mask");
  EXPECT_TRUE(FindOpen(UIViewName::TrapControl));
  EXPECT_TRUE(Level().IsStart);
  Play("key Escape");

  SettlementResult won{.IsWin = true};
  // The win is announced by hand instead of being fought for. The event carries a pointer to the
  // result, which therefore has to live until the dispatch is over.
  EventManager_::Instance().DispatchEvent(LevelLogicEvent::OnGameEnd{&won});
  for (const auto view : {UIViewName::NewTrapView, UIViewName::NewTrapView}) dismiss(view);
  EXPECT_TRUE(WaitFor(UIViewName::AVGDialog));
}

}  // namespace

}  // namespace game::TarnwickTutorial
