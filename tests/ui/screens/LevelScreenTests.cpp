#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/GlobalInfos.h"
#include "core/events/SceneEvent.h"
#include "level/LevelManager.h"
#include "startup/globe/LevelSelector.h"
#include "tests/shop/ShopStage.h"
#include "tests/startup/GameStage.h"
#include "tests/ui/screens/Screens.h"
#include "ui/binding/I18NVM.h"
#include "ui/screens/Medals.h"
#include "ui/screens/levels/CandyProgressViewV2.h"
#include "ui/screens/levels/LevelInfoPanelV2.h"
#include "ui/screens/levels/LevelSelectorTag.h"
#include "ui/screens/overview/OverviewPanel.h"

using namespace game;

namespace {

void Keep(int level, LevelMode mode, int candies) {
  GameDataTool::UnlockLevel(level);
  GameDataTool::UnlockMode(level, mode);
  GameDataTool::SetLevelScore(level, mode, 100 * candies, candies, false);
}

// On the globe, with the first level open.
struct OnTheGlobe : GameStage {
  OnTheGlobe() {
    EXPECT_TRUE(WaitFor("MainScenePanel"));
    SceneManager::Instance().ChangeScene(SceneState::LevelSelectingScene);
    EXPECT_TRUE(WaitFor("MainMenuView"));
    Run(2);
  }
};

}  // namespace

TEST(LevelScreens, TheCandyBarRoundsHalvesToEvenAndBearsAnEmptyLevel) {
  EXPECT_EQ(CandyProgressViewV2::StageOf(0, 0, LevelMode::Hard), 0);
  EXPECT_EQ(CandyProgressViewV2::StageOf(1, 4, LevelMode::Hard), 2);
  EXPECT_EQ(CandyProgressViewV2::StageOf(3, 4, LevelMode::Hard), 4);
  EXPECT_EQ(CandyProgressViewV2::StageOf(5, 7, LevelMode::Easy), 5);
  EXPECT_EQ(CandyProgressViewV2::StageOf(9, 7, LevelMode::Easy), 7);
}

TEST(LevelScreens, FramesAndProgressFollowTheCandies) {
  using enum LevelSelectorTag::TagStatus;
  ShopStage game;
  const int all = FullCandyCount(201);
  Keep(201, LevelMode::Normal, all);
  EXPECT_EQ(LevelSelectorTag::StatusOf(201, false), Normal);
  Keep(201, LevelMode::Easy, all - 1);
  EXPECT_EQ(LevelSelectorTag::StatusOf(201, false), Prefer);
  Keep(201, LevelMode::Easy, all);
  EXPECT_EQ(LevelSelectorTag::StatusOf(201, false), Perfect);
  EXPECT_EQ(LevelSelectorTag::StatusOf(201, true), Normal);

  Keep(102, LevelMode::Easy, 1);
  Keep(104, LevelMode::Easy, 1);                     // behind a gap
  EXPECT_EQ(ChapterPage::ProgressOf(1, false), 18);  // 3 of 16
  EXPECT_EQ(ChapterPage::ProgressOf(4, true), 0);

  EXPECT_EQ(OverviewPanel::SmashLockText(1), I18NVM::TextOf("SmashUnlockTip1"));
  GameDataTool::SetSmashState(1, 2);
  EXPECT_EQ(OverviewPanel::SmashLockText(1), I18NVM::TextOf("SmashUnlockCandyNotEnough", SmashCandyOf(1)));
}

TEST(LevelScreens, TheSelectedTagOpensItsPanelAgainAndAgain) {
  OnTheGlobe game;
  for (int visit = 0; visit < 2; ++visit) {
    Screens::Press("LevelSelectorTag", "LevelSelectorToggle");
    ASSERT_TRUE(game.WaitFor("LevelInfoPanelV2"));
    EXPECT_EQ(game.FindOpen("LevelInfoPanelV2")->As<LevelInfoPanelV2>()->UIParameters().Level, 201);
    EXPECT_TRUE(Screens::Shows("LevelInfoPanelV2", "Bg/StartBtnRoot/HardMask"));
    EXPECT_TRUE(UIManager::CheckIsUIInputActive());
    Screens::Press("LevelInfoPanelV2", "CloseBtn/Button");
    game.Run(1);
    EXPECT_TRUE(LevelSelector::Instance().Controller->IsEnabled());
  }
}

TEST(LevelScreens, ALevelStartsOnceAndOnlyWithEnergy) {
  OnTheGlobe game;
  HeardEvents<SceneEvent::ClickToLevel> starts;
  UIManager::OpenView("OverviewPanel");
  Screens::Press("LevelViewItem", "GoBg/GoLevel");
  ASSERT_TRUE(game.WaitFor("LevelInfoPanelV2"));
  EXPECT_FALSE(LevelSelector::Instance().Controller->IsEnabled());
  ShopStage::SetCount(ShopStage::kEnergy, ROIGlobalConfig::Get().NormalLevelEnergyCost - 1);
  Screens::Press("LevelInfoPanelV2", "Bg/StartBtnRoot/HardStart");
  EXPECT_TRUE(game.FindOpen("AddEnergyView"));
  EXPECT_EQ(LevelManager::Instance().CurrentLevelMode, LevelMode::Normal);
  EXPECT_TRUE(starts.empty());

  for (int tap = 0; tap < 2; ++tap) Screens::Press("LevelInfoPanelV2", "Bg/StartBtnRoot/NormalStart");
  ASSERT_EQ(starts.size(), 1u);
  EXPECT_EQ(std::tuple(starts[0].LevelIndex, starts[0].FromPage, starts[0].Mode),
            std::tuple(201, "LevelViewPanel", LevelMode::Easy));
  ASSERT_TRUE(game.RunUntil([] { return LevelManager::Instance().IsInGame; }));
  EXPECT_EQ(GlobalInfos::Get<int>(GameDataAttribute::LastPlayLevelIndex), 200);
  EXPECT_TRUE(game.WaitFor("GamingPanel"));
}
