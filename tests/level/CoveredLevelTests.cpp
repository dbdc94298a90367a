// Whatever stands above a level keeps the player's hands from it, and lets go of no more than it has held.
#include "config/EnemyTables.h"
#include "engine/interface/Canvas.h"
#include "engine/picture/Camera.h"
#include "level/LevelViews.h"
#include "tests/level/RunStage.h"
#include "ui/ingame/placing/TrapCard.h"

namespace game {
namespace {

// Both bases have a member called Run, and the using declaration makes the stage's the one that is
// meant.
struct CoveredLevel : RunStage, testing::Test {
  using RunStage::Run;
  CoveredLevel() {
    ShortenWaves();
    // Marks each kind of thief as met, so that no introduction opens between a test's steps.
    for (const EnemyInfo& kind : CfgManager::GetTable<EnemyInfoTable>()) GameDataTool::SetNewEnemy(kind.ID);
  }
  void Begin(int level = 104) {
    // Answers are given by the script until the first round comes. From then on panels stay open
    // until the test closes them.
    Play(Format("answer on\nlevel {0}\nwait-for round 1 30\nanswer off", level));
  }
  static LevelManager& Manager() { return LevelManager::Instance(); }
  static bool IsHudSeen() { return UIManager::FindSeen("GamingPanel"); }
};

TEST_F(CoveredLevel, HearsNoKeys) {
  Begin();
  // Each entry opens another cover. The shop for items opens because the item in the bar is used
  // with a count of 0, and the last one because all six candies are lost.
  const std::pair<const char*, std::function<void()>> covers[] = {
      {"PauseMenu", [] { Manager().OpenEscPanel(); }},
      {"BuyPropView", [this] { Play("set item 2006 0\nwait 0.1\nclick ItemBar/#1/BG"); }},
      {"SettingPanel", [] { UIManager::OpenView("SettingPanel"); }},
      {"CandyLostPanel", [] { LoseCandy(6); }},
  };
  for (const auto& [view, open] : covers) {
    SCOPED_TRACE(view);
    open();
    ASSERT_TRUE(RunUntil([&, name = view] { return FindOpen(name); }, 20));
    Run(0.5);
    const Vec3 eye = Camera::Main()->GetTransform().Position();
    // One key for each thing the level would do: D moves the camera, Space pauses, and 1 takes up
    // the first trap. The checks below go through the three.
    Input::SetKey(Key::D, true);
    Play("key Space\nkey 1\nwait 0.3");
    Input::SetKey(Key::D, false);
    EXPECT_FALSE(FindOpen("TrapControl"));
    EXPECT_FALSE(Manager().IsWorkingPauseFlag("Gaming"));
    EXPECT_LT(Distance(Camera::Main()->GetTransform().Position(), eye), 0.1f);
    // Closing it and waiting gives the next cover an open level to begin with.
    UIManager::CloseView(view);
    Run(0.5);
  }
}

// A press that has begun on it is over.
TEST_F(CoveredLevel, GivesNoTrapFromACardThatWasPressedBefore) {
  Begin();
  const UIRect& card = *FindComponents<TrapCard>()[0]->GetTransform().As<UIRect>();
  Input::MovePointer(Canvas::LocalToScreen(card, card.LocalRect().Center()));
  Input::SetButton(0, true);
  Run(0.1);
  // The menu opens between press and release. The release must not finish what the press on the
  // card has begun.
  Manager().OpenEscPanel();
  Run(0.5);
  Input::SetButton(0, false);
  Run(0.1);
  EXPECT_FALSE(FindOpen("TrapControl"));
}

TEST_F(CoveredLevel, StandsStillForTheBossAndForTheMenuEachInTheirTime) {
  Change<BossCommonConfigTable>([](BossCommonConfig& row) { row.DisplayRound = 1; });
  // The boss's scene and the menu overlap, and each holds the level still. Whichever of them ends
  // first, the pause has to stay for the other.
  for (const bool isMenuLonger : {true, false}) {
    SCOPED_TRACE(isMenuLonger);
    Begin(305);
    ASSERT_TRUE(RunUntil([] { return FindOpen("MovieStyleView"); }, 40));
    Play("wait 0.8\nkey Escape\nwait 0.3");
    ASSERT_TRUE(FindOpen("PauseMenu"));
    // Here the scene runs out under the open menu; in the other case the menu is closed while the
    // scene goes on.
    if (isMenuLonger)
      ASSERT_TRUE(RunUntil([] { return !FindOpen("MovieStyleView"); }, 60));
    else
      Play("key Escape");
    Run(0.5);
    EXPECT_TRUE(Manager().IsPause);
  }
}

TEST_F(CoveredLevel, StandsStillThoughTheMenuComesBackAtOnce) {
  Begin();
  Manager().OpenEscPanel();
  Run(0.5);
  UIManager::CloseView("PauseMenu");
  // Opened again in the same frame in which it was closed: the late end of the first closing must
  // not let the level run under the second menu.
  Manager().OpenEscPanel();
  Run(0.5);
  EXPECT_TRUE(FindOpen("PauseMenu") && Manager().IsPause);
}

TEST_F(CoveredLevel, HasItsDisplayBackOnceNobodyHidesIt) {
  Begin();
  // Two holders hide the display at once, so releasing one isn't enough.
  Hold card = LevelManager::Instance().HideHud(), menu = LevelManager::Instance().HideHud();
  card.Release();
  Run(0.5);
  EXPECT_FALSE(IsHudSeen());
  UIManager::CloseView("GamingPanel");
  // A display that is opened anew while somebody hides it has to start hidden, as the hold belongs
  // to the level and not to the panel.
  UIManager::OpenView("GamingPanel", GamingPanelParams{});
  Run(0.5);
  EXPECT_FALSE(IsHudSeen());
  menu.Release();
  EXPECT_TRUE(IsHudSeen());

  Play("key Escape");
  Press("PauseMenu/Root/Container/Restart");
  Run(0.5);
  // The question about restarting keeps the display hidden after the menu has made way for it.
  EXPECT_FALSE(IsHudSeen());
  Play("key Escape\nwait 0.5");  // the player thinks better of it
  EXPECT_TRUE(IsHudSeen());

  // This kind of hiding has no holder who could release it; the restart ends it.
  LevelManager::Instance().HideHudForGood();
  Manager().Restart(true);
  Play("answer on\nwait-for round 1 60");
  EXPECT_TRUE(RunUntil(&IsHudSeen, 10));
}

TEST_F(CoveredLevel, HasAMenuThatHearsThePlayerThoughAllElseIsDeaf) {
  Begin();
  // The menu lifts the deafness while it is open, and closing it brings the deafness back, since
  // this hold is still alive.
  Hold deaf = UIManager::HoldInput();
  Play("key Escape\nwait 0.3");
  EXPECT_TRUE(UIManager::CheckIsUIInputActive());
  Play("key Escape\nwait 0.5");
  EXPECT_FALSE(FindOpen("PauseMenu"));
  EXPECT_FALSE(UIManager::CheckIsUIInputActive());
  Manager().Restart(true);
  // A restart clears the holds of the old level, even this one, which nobody has released.
  EXPECT_TRUE(UIManager::CheckIsUIInputActive());
}

}  // namespace
}  // namespace game
