/*
 * Plays through the choice of levels on the globe, from the banners shown to the announcements,
 * the path, the hard mode and the panel of a level. The stage starts the game and writes wins
 * straight into the saved progress, then changes to the scene, which builds its selector from that
 * progress. Much of what follows is loaded or animated, so the tests run the game until a
 * condition holds and close the popups that hold up the next step.
 */
#include "ui/screens/globe/LevelSelector.h"

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "core/EventManager_.h"
#include "core/events/ui/LevelSelecting.h"
#include "engine/interface/Button.h"
#include "engine/picture/Camera.h"
#include "engine/picture/LineRenderer.h"
#include "level/LevelManager.h"
#include "levelmap/signs/PointPath.h"
#include "savedata/GameDataTool.h"
#include "savedata/TutorialRecord.h"
#include "tests/startup/GameStage.h"
#include "ui/screens/globe/Banner.h"
#include "ui/screens/globe/SmashEntry.h"

using namespace game;
using Tool = GameDataTool;

namespace {

// Level 201 is won in any case. Pass false to prepare more progress first and call Enter yourself,
// so that the scene finds all of it on its first opening.
struct GlobeStage : GameStage {
  explicit GlobeStage(bool enters = true) {
    EXPECT_TRUE(WaitFor("MainScenePanel"));
    Win(201);
    if (enters) Enter();
  }
  void Win(int level) {
    Tool::SetLevelScore(level, LevelMode::Easy, 1000, 10, false);
    Tool::UnlockNextLevel(level);
  }
  void WinUpTo(int last) {
    for (const auto& chapter : GlobalSetting::Get().LevelIDArray)
      for (const int level : chapter) {
        // Levels are compared by number: WinUpTo(403) wins 403 but leaves 404 and 405 unplayed,
        // even where a win has opened them.
        if (level > last) continue;
        Tool::UnlockLevel(level);
        Win(level);
      }
  }
  void Enter() {
    SceneManager::Instance().ChangeScene(SceneState::LevelSelectingScene);
    EXPECT_TRUE(WaitFor("MainMenuView"));
  }
  // The levels whose banners can be seen.
  static std::set<int> Seen() {
    std::set<int> levels;
    // A banner's parent is named after its level, such as "201". Being a set, the result hides a
    // level that has two banners, which is why one test also counts the components.
    for (const Banner* banner : FindComponents<Banner>())
      levels.insert(std::stoi(banner->GetTransform().Parent()->Owner().Name()));
    return levels;
  }
};

}  // namespace

TEST(LevelSelector, ShowsWhatIsOpenAndWhatIsNew) {
  GlobeStage stage;
  EXPECT_EQ(GlobeStage::Seen(), (std::set<int>{201}));
  ASSERT_TRUE(stage.WaitFor("NewTrapBoxView"));
  GlobeStage::FindOpen("NewTrapBoxView")->CloseSelf();
  ASSERT_TRUE(stage.RunUntil([] { return Tool::IsLevelOpened(102, LevelMode::Easy); }));
  EXPECT_EQ(GlobeStage::Seen(), (std::set<int>{102, 201}));

  // Both looks are wanted in turn, faster than banners are loaded.
  auto& selector = LevelSelector::Instance();
  Tool::UnlockMode(201, LevelMode::Hard);
  // The banners of an abandoned look must not turn up late: after three switches without a pause,
  // only the one banner of the last look may be left.
  for (const LevelMode mode : {LevelMode::Hard, LevelMode::Easy, LevelMode::Hard})
    EXPECT_TRUE(selector.SwitchMode(mode, false));
  stage.Run(0.5);
  EXPECT_EQ(FindComponents<Banner>().size(), 1u);
  EXPECT_EQ(GlobeStage::Seen(), (std::set<int>{201}));

  EXPECT_TRUE(selector.SwitchMode(LevelMode::Easy, true));
  // With true as the second argument, a switch that is under way refuses the next one, so the easy
  // look is what remains.
  EXPECT_FALSE(selector.SwitchMode(LevelMode::Hard, true));
  stage.Run(3);
  EXPECT_EQ(GlobeStage::Seen(), (std::set<int>{102, 201}));
}

// 403 opens the next level of the story and a hidden one.
TEST(LevelSelector, ThePathLeadsToTheStorysNextLevelWhateverWasPlayedLast) {
  GlobeStage stage;
  stage.WinUpTo(403);
  LevelManager::Instance().CurrentLevelMode = LevelMode::Normal;
  // The reference turns null when the old selector is destroyed. Entering again replaces the
  // scene, and without waiting for that the test could look at the former selector and its path.
  const Ref before = &LevelSelector::Instance();
  stage.Enter();
  ASSERT_TRUE(stage.RunUntil([&] { return !before && FindComponent<PointPath>(); }));
  const auto& selector = LevelSelector::Instance();
  const auto isPathAt = [&](const char* level) {
    const PointPath& path = *FindComponent<PointPath>();
    const Transform& place = *selector.LevelTransformRoot->Find(level);
    // The line keeps its points in its own space, so the last one is brought into the world before
    // it is compared with the level's place, raised by the path's offset.
    const Vec3 end = path.GetTransform().TransformPoint(path.GetComponent<LineRenderer>()->points.back());
    return Distance(end, place.Position() + place.Up() * selector.levelPathOffset) < 0.05f;
  };
  EXPECT_TRUE(stage.RunUntil([&] {
    if (IUIView* popup = UIManager::GetUniqueOpeningView("NewTrapBoxView")) popup->CloseSelf();
    return isPathAt("405") && GlobeStage::Seen().contains(405);
  }));
  EXPECT_FALSE(isPathAt("404"));
}

TEST(LevelSelector, AHiddenLevelIsAnnouncedBeforeALessonBegins) {
  GlobeStage stage(false);
  stage.WinUpTo(403);
  Tool::ViewTutorial(TutorialRecord::INTERFACE_LeaveSettlementToLab);  // the lab's lesson is due
  stage.Enter();
  // Either view ends the wait, so a lesson that comes too early fails at the check below instead
  // of running out of time here.
  ASSERT_TRUE(stage.RunUntil([] {
    for (const char* popup : {"NewTrapBoxView", "NewMedalPanel", "UnlockNewChapterView", "UnlockNewModeView"})
      if (IUIView* news = UIManager::GetUniqueOpeningView(popup)) news->CloseSelf();
    return GlobeStage::FindOpen("UnlockNewGameView") || GlobeStage::FindOpen("DialogTipView");
  }));
  stage.Run(1);
  EXPECT_FALSE(GlobeStage::FindOpen("DialogTipView"));
  stage.Click({-900, 0});
  EXPECT_TRUE(stage.WaitFor("DialogTipView"));
  stage.Run(0.5);
  EXPECT_FALSE(GlobeStage::FindOpen("UnlockNewGameView"));
}

TEST(LevelSelector, RevealsTheHardModeOfEachChapter) {
  GlobeStage stage;
  auto& selector = LevelSelector::Instance();
  Tool::SetSmashState(1, 1);
  Tool::SetSmashState(2, 1);
  int revealed = 0;
  EXPECT_TRUE(selector.ScanSmashEntry([&] { ++revealed; }));
  ASSERT_TRUE(stage.RunUntil([&] { return revealed > 0; }));
  EXPECT_EQ(Tool::GetSmashState(2), 2);
  EXPECT_EQ(FindComponents<SmashEntry>().size(), 2u);
  // There is nothing left to reveal, so the scan returns false, but it still has to call back. No
  // time passes before the count is read, so that call must come within the scan itself.
  EXPECT_FALSE(selector.ScanSmashEntry([&] { ++revealed; }));
  EXPECT_EQ(revealed, 2);

  FindComponents<SmashEntry>()[0]->Click();
  stage.Run(3);
  EXPECT_EQ(LevelManager::Instance().CurrentLevelMode, LevelMode::Hard);

  // It needs candy.
  Tool::UnlockMode(201, LevelMode::Hard);
  selector.SwitchMode(LevelMode::Hard, false);
  ASSERT_TRUE(stage.RunUntil([] { return !FindComponents<Banner>().empty(); }));
  int selected = 0;
  EventManager_::Instance().AddEventListener<UIEvent::SelectLevel>(
      [&](const UIEvent::SelectLevel&) { ++selected; });
  FindComponents<Banner>()[0]->Click();
  EXPECT_EQ(selected, 0);
}

TEST(LevelSelector, ATapBesideALevelsPanelOnlyClosesIt) {
  GlobeStage stage;
  ASSERT_TRUE(stage.WaitFor("NewTrapBoxView"));
  GlobeStage::FindOpen("NewTrapBoxView")->CloseSelf();
  ASSERT_TRUE(stage.RunUntil([] { return GlobeStage::Seen().size() == 2; }));
  stage.Run(2);
  const auto tap = [&](const Banner& banner) {
    const Camera& camera = *Camera::Main();
    const Vec2 place = camera.WorldToViewport(banner.GetTransform().Position()).XY();
    // The viewport runs from 0 to 1, while clicks are measured from the middle of a 1920 by 1080
    // screen. A banner at 0.5, 0.5 is clicked at 0, 20.
    stage.Click({place.x * 1920 - 960, place.y * 1080 - 540 + 20});
    stage.Run(1.5);
    return GlobeStage::FindOpen("LevelInfoPanelV2") != nullptr;
  };
  EXPECT_TRUE(tap(*FindComponents<Banner>()[1]));
  EXPECT_FALSE(LevelSelector::Instance().Controller->IsEnabled());
  // This tap lands on the other level's banner, yet it may only close the open panel. Afterwards
  // the globe's controller, switched off while the panel was open, has to work again.
  EXPECT_FALSE(tap(*FindComponents<Banner>()[0]));
  EXPECT_TRUE(LevelSelector::Instance().Controller->IsEnabled());
}
