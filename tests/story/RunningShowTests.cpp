// What takes the camera from the player of a running level, and gives it back.
#include <gtest/gtest.h>

#include "config/EnemyTables.h"
#include "enemies/bosses/BossController.h"
#include "enemies/spawning/EnemyShow.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/picture/Camera.h"
#include "engine/timeline/Director.h"
#include "levelmap/TerrainManager.h"
#include "story/cameras/CameraController.h"
#include "tests/level/RunStage.h"

namespace game {
namespace {

// Plays real levels and gives the tests their common moves: reach a moment, ask whether a view or
// timeline is there, and prove that the player steers again. The waits poll a condition up to a
// limit, and return false if it never held.
struct ShowStage : RunStage {
  ShowStage() {
    ShortenWaves();
    // The first scene, which has the cameras' values, is left out.
    const auto& values =
        *Assets::Load<ObjectTemplate>("Cameras/CameraController.prefab")->Root().Get<CameraController>();
    Cameras().levelCamera.AndroidParams = values.levelCamera.AndroidParams;
    Cameras().finalKillCamera.Offset = values.finalKillCamera.Offset;
  }

  static CameraController& Cameras() { return CameraController::Instance(); }
  static Transform& Eye() { return Cameras().MainCamera()->GetTransform(); }
  // How far the camera is from where the stage began with it.
  static float Astray() {
    // Each level has its own home, such as CameraPivot_104. The result is dereferenced unchecked,
    // so the level has to be loaded with its pivot.
    const SceneObject* home = FindObject(Format("CameraPivot_{0}", Level().CurrentLevelID()));
    return Distance(Eye().Position(), home->GetTransform().Position());
  }
  static bool IsShowing(std::string_view timeline) {
    return std::ranges::any_of(FindComponents<Director>(), [&](const Director* director) {
      // Everything but Stopped counts, so a timeline that is held by a pause is still showing.
      return director->GetState() != Director::State::Stopped && director->timeline->Name() == timeline;
    });
  }

  bool Opens(std::string_view view) {
    return RunUntil([&] { return FindOpen(view); }, 40);
  }
  bool Shows(std::string_view timeline) {
    return RunUntil([&] { return IsShowing(timeline); }, 40);
  }
  // So that no card comes between.
  static void MeetEverybody() {
    for (const EnemyInfo& kind : CfgManager::GetTable<EnemyInfoTable>()) GameDataTool::SetNewEnemy(kind.ID);
  }
  // Nobody answers what it asks.
  void Arrive(int level) {
    MeetEverybody();
    // Answering is switched off before the level starts, so the first thing it asks stays open.
    Play(Format("answer off\nlevel {0}", level));
  }
  void Begin(int level) {
    MeetEverybody();
    // Answering stays on here, so whatever the level asks before round 1 is dealt with on the way.
    Play(Format("level {0}\nwait-for round 1 20", level));
  }
  void BeginLastRound(int level) {
    // Has to be changed before the level starts. With one round in total, the round that Begin
    // waits for is also the last.
    Change<LevelInfoTable>([](LevelInfo& row) { row.TotalRound = {1, 1, 1}; });
    Begin(level);
  }
  void BeginBossRound(int level) {
    Change<BossCommonConfigTable>([](BossCommonConfig& row) { row.DisplayRound = 1; });
    Begin(level);
  }

  // Proves control by using it: the camera must be home, time must run at full speed and input
  // must be on, and then half a second of a held key must carry it more than 1 away. A failed
  // ASSERT leaves only this method, not the test that called it.
  void ExpectThePlayerToSteer() {
    ASSERT_TRUE(RunUntil([] { return Cameras().levelCamera.IsActive() && !Cameras().IsOccupied; }, 20));
    Run(1);
    EXPECT_LT(Astray(), 0.1f);
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_TRUE(UIManager::CheckIsUIInputActive());
    EXPECT_FALSE(FindOpen("MovieStyleView"));
    Input::SetKey(Key::D, true);
    Run(0.5);
    Input::SetKey(Key::D, false);
    EXPECT_GT(Astray(), 1);
  }
};

// Marks no kind as met, unlike Arrive and Begin, so the first new thief brings its card. Answering
// ends only after round 1 has begun, which leaves that card open.
bool MeetNewThief(ShowStage& stage) {
  stage.Play("level 104\nwait-for round 1 20\nanswer off");
  return stage.Opens("NewEnemyView");
}

// A show is reached by its function, which returns false if it never came. The flags tell what to
// expect while it runs and how the level goes on after it.
struct Show {
  const char* name;
  bool (*reach)(ShowStage&);
  bool movesCamera = true;
  bool endsLevel = false;
  bool (*isStaged)() = nullptr;  // what it shows is there
};
// The test names are made from this text, so each show needs its own name, of letters, digits and
// underscores only.
void PrintTo(const Show& show, std::ostream* out) { *out << show.name; }

const Show kShows[] = {
    {"Preview", [](ShowStage& stage) { return stage.Arrive(104), stage.Opens("LevelTitleView"); }},
    {"Dialogue", [](ShowStage& stage) { return stage.Arrive(108), stage.Opens("AVGDialog"); }},
    {"NewEnemy", &MeetNewThief},
    {"Elite",
     [](ShowStage& stage) {
       constexpr int kBull = 12;
       stage.Begin(104);
       const TerrainManager& map = TerrainManager::Instance();
       // Brought in by hand, so the test needn't wait for a wave that holds one.
       EnemyGenerator::Instance().Generate(kBull, map.BornPoints[0], map.EndPoints[0], nullptr,
                                           EnemyShow::kBornProp);
       return stage.Shows("Elite01");
     },
     false},
    {"LastKill",
     [](ShowStage& stage) {
       stage.BeginLastRound(104);
       // Asks for the camera and the slowed time together, so the wait ends within the slow
       // motion.
       return stage.DefendUntil(
           [&] { return stage.Cameras().finalKillCamera.IsActive() && Time::Scale() < 0.2f; });
     },
     true, true},
    {"StageSwitch",
     [](ShowStage& stage) {
       // Level 302 passes into 1302 after its last round, so the level isn't over and the player
       // has to steer again. The camera stays home meanwhile, behind a curtain that must be nearly
       // opaque.
       stage.BeginLastRound(302);
       return stage.DefendUntil([&] { return stage.IsShowing("LevelSwitch_302-1302"); });
     },
     false, false, [] { return FindObject("Curtain")->Get<WidgetGroup>()->Alpha() > 0.9f; }},
    {"Failure",
     [](ShowStage& stage) {
       stage.Begin(303);
       stage.Run(3);
       // With the camera home again, the distance that SetUp measures can only come from the
       // failure's own show.
       stage.Cameras().levelCamera.ResetCamera(false);  // it has shown where the thieves come from
       stage.Level().OnGameFailed();
       return stage.Shows("LevelFail_303");
     },
     true, true, [] { return FindObject("Loot") != nullptr; }},
    {"BossWakes", [](ShowStage& stage) { return stage.Arrive(405), stage.Opens("AVGDialogTipStyle"); }},
    {"BossJoins",
     [](ShowStage& stage) { return stage.BeginBossRound(305), stage.Shows("Timeline_FalaoShow_2"); }},
    {"BossFalls",
     [](ShowStage& stage) {
       stage.BeginBossRound(108);
       return stage.DefendUntil([&] { return stage.IsShowing("Timeline_Boss01Death"); });
     },
     true, true,
     [] {
       const Transform& boss = FindComponent<BossController>()->GetTransform();
       // The world scale includes what the parent adds, and the parent must be the one that holds
       // the ring.
       return boss.WorldScale().y > 2 && boss.Parent()->Find("Ring");
     }},
};

class RunningShow : public testing::TestWithParam<Show> {
 protected:
  void SetUp() override {
    // A show that isn't reached ends the test here, since gtest skips the body after a fatal
    // failure in SetUp.
    ASSERT_TRUE(GetParam().reach(stage));
    // Gives the show time to take hold. By then the camera is more than 1 from home just in those
    // shows that are said to move it.
    stage.Run(0.7);
    EXPECT_EQ(stage.Astray() > 1, GetParam().movesCamera);
    EXPECT_TRUE(!GetParam().isStaged || GetParam().isStaged());
  }
  ShowStage stage;
};
INSTANTIATE_TEST_SUITE_P(Story, RunningShow, testing::ValuesIn(kShows), testing::PrintToStringParamName());

TEST_P(RunningShow, GivesTheCameraBackAtItsEnd) {
  stage.Play("answer on");
  // A show within a level has to lead back to play without a pause. One that ends the level leads
  // to the panel for winning or losing, where only the camera's place is checked.
  if (!GetParam().endsLevel) {
    ASSERT_TRUE(stage.RunUntil(
        [&] { return stage.FindOpen("GamingPanel") && !LevelManager::Instance().IsPause; }, 30));
    return stage.ExpectThePlayerToSteer();
  }
  ASSERT_TRUE(stage.RunUntil(
      [&] { return stage.FindOpen("LevelPassPanel") || stage.FindOpen("CandyLostPanel"); }, 20));
  EXPECT_LT(stage.Astray(), 0.1f);
}

TEST_P(RunningShow, GivesTheCameraBackWhenTheLevelIsRestarted) {
  // Restarts in the middle of the show, so nothing that it would do at its own end can be relied
  // on.
  LevelManager::Instance().Restart(false);
  stage.Play("answer on\nwait 1");
  ASSERT_TRUE(stage.RunUntil([&] { return stage.FindOpen("PreparationView"); }, 40));
  stage.Play("answer off\nexpect round 0");
  // The level's blocks have to be back in place too, whatever the show did with them.
  EXPECT_EQ(FindObject("BlockRoot")->GetTransform().LocalPosition(), Vec3());
  stage.ExpectThePlayerToSteer();
}

TEST(RunningShows, ADialogueThatIsOnlyClosedGivesTheCameraBackToo) {
  ShowStage stage;
  stage.Arrive(108);
  ASSERT_TRUE(stage.Opens("AVGDialog"));
  stage.Run(2);
  // Closes the view from outside, so the dialogue never gets to its last node.
  UIManager::CloseView("AVGDialog");
  stage.Play("answer on\nwait-for round 1 20");
  stage.ExpectThePlayerToSteer();
}

// There is no flight over the map then.
TEST(RunningShows, ABossGivesTheCameraBackInALevelThatIsTakenUpAgain) {
  ShowStage stage;
  stage.Begin(305);
  // Called by hand in round 1, when the opening of the level is already past.
  FindComponent<BossController>()->LevelStartTimeline();
  ASSERT_TRUE(stage.Shows("Timeline_FalaoShow"));
  stage.ExpectThePlayerToSteer();
}

TEST(RunningShows, ANewThiefWaitsAWhileForThePlayerToFinishWithATrap) {
  ShowStage stage;
  stage.Play("level 104\nplace 1 4 1\nwait-for round 1 20\nanswer off");
  ASSERT_TRUE(stage.RunUntil([] { return LevelManager::Instance().Logic->EnemyTotalCount > 0; }, 40));
  stage.Play("hold-card 1");
  // A held card keeps the new thief's card away. After it is let go, the opened trap view delays
  // it by at least 2.5 seconds more, but not for good: it comes in the end though the test never
  // closes that view.
  EXPECT_FALSE(stage.RunUntil([&] { return stage.FindOpen("NewEnemyView"); }, 1));
  stage.Play("let-go\ntap-cell 4 1");
  EXPECT_FALSE(stage.RunUntil([&] { return stage.FindOpen("NewEnemyView"); }, 2.5));
  EXPECT_TRUE(stage.FindOpen("TrapOperationView"));
  EXPECT_TRUE(stage.Opens("NewEnemyView"));
}

// This level's way to lose lets time go on, so that a card is due during it.
TEST(RunningShows, NewThievesAreIntroducedAfterASecondChanceToo) {
  constexpr int kNurse = 9, kHammerThief = 11;
  ShowStage stage;
  // Leaves just two kinds unmet, so no other thief can bring a card.
  for (const EnemyInfo& kind : CfgManager::GetTable<EnemyInfoTable>())
    if (kind.ID != kNurse && kind.ID != kHammerThief) GameDataTool::SetNewEnemy(kind.ID);
  const auto meet = [](int kind) {
    EventManager_::Instance().DispatchEvent(LevelLogicEvent::InitEnemy{kind, nullptr});
  };
  stage.Play("give item 1002 5000\nlevel 303\nwait-for round 1 30");
  meet(kNurse);
  stage.Level().OnGameFailed();
  stage.Press("CandyLostPanel/Root/Coin");
  ASSERT_TRUE(stage.RunUntil([&] { return stage.Level().IsGaming; }, 30));
  stage.Play("answer off");
  // The first card is the nurse's, still due from before the loss. The second thief is met while
  // that card is open and has to wait for its closing; 0 then adds nobody, and the second pass
  // closes the last card.
  for (const int next : {kHammerThief, 0}) {
    ASSERT_TRUE(stage.Opens("NewEnemyView")) << next;
    if (next) meet(next);
    stage.Play("wait 2\nclick NewEnemyView/GBackground/Button\nwait 0.3");
    EXPECT_FALSE(stage.FindOpen("NewEnemyView"));
  }
}

TEST(RunningShows, SpaceClosesACardWithoutPausingAndPausesAfterIt) {
  ShowStage stage;
  ASSERT_TRUE(MeetNewThief(stage));
  stage.Play("wait 3\nkey Space\nwait 0.1");
  EXPECT_FALSE(stage.FindOpen("NewEnemyView"));
  EXPECT_FALSE(LevelManager::Instance().IsPause);
  // The first press was used up by the card and must not pause as well. This one counts for the
  // level, although the card's view hasn't gone yet.
  stage.Play("key Space\nwait 0.1");  // it is still sliding away
  EXPECT_TRUE(LevelManager::Instance().IsPause);
}

TEST(RunningShows, SpaceAsACardComesPausesTheLevelAfterIt) {
  ShowStage stage;
  ASSERT_TRUE(MeetNewThief(stage));
  // The press comes too early to close the card, which needs the click, but it isn't lost: the
  // level stays paused afterwards.
  stage.Play("key Space\nwait 2\nclick NewEnemyView/GBackground/Button\nwait 0.3");
  EXPECT_FALSE(stage.FindOpen("NewEnemyView"));
  EXPECT_TRUE(LevelManager::Instance().IsPause);
}

}  // namespace
}  // namespace game
