/*
 * Opens the manual by its panel and checks that what is new there is marked, can be looked at and
 * pays its reward once. Both tests change the saved progress before the panel opens, because the
 * pages are expected to show it at once. They count the coins beforehand and again after four
 * seconds of play, so that the reward has had time to arrive.
 */
#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "savedata/AchievementTypes.h"
#include "tests/shop/ShopStage.h"
#include "tests/ui/screens/Screens.h"
#include "ui/screens/manuals/AchievementView.h"

using namespace game;

TEST(Manuals, AThiefPaysOnceHoweverOftenThePagesWereTurned) {
  ShopStage game;
  const char* book = "EnemyManualPanel";
  GameDataTool::SetNewEnemy(CfgManager::GetTable<EnemyIntroductionTable>().begin().operator*().ID);
  const int before = game.Count(game.kCoins);
  UIManager::OpenView("ManualPanel");
  EXPECT_TRUE(Screens::Shows("ManualPanel", "Tabs/Enemy/Red"));
  EXPECT_EQ(Screens::Reads(book, "List/B/Name"), "???");
  EXPECT_FALSE(Screens::Shows(book, "List/B/Open") || Screens::Shows(book, "Pager/Last"));
  for (int look = 0; look < 2; ++look) {
    Screens::Press(book, "Pager/Next");
    EXPECT_FALSE(Screens::Shows(book, "List/A/Select"));
    Screens::Press(book, "Pager/Last");
    // In the first round the entry has not been opened yet, so nothing is selected. In the second,
    // the selection made before has to come back with its page.
    EXPECT_EQ(Screens::Shows(book, "List/A/Select"), look > 0);
    Screens::Press(book, "List/A/Open");
    game.Run(4);
  }
  EXPECT_EQ(game.Count(game.kCoins), before + ROIGlobalConfig::Get().enemyManualCoinReward);
  EXPECT_FALSE(Screens::Shows("ManualPanel", "Tabs/Enemy/Red"));
}

TEST(Manuals, UnlockedAchievementsComeFirstWithTheirGift) {
  ShopStage game;
  GameDataTool::UnlockAchievement(AchievementType::A_BIT);
  const int before = game.Count(game.kCoins);
  UIManager::OpenView("ManualPanel");
  Screens::Press("ManualPanel", "Tabs/Achievement");
  ASSERT_EQ(Screens::AllOpen("AchievementView").size(), 16u);
  // Views are found in the order of opening, so the first one is the first entry on the page, and
  // index 1 below is its neighbour without a gift.
  EXPECT_EQ(game.FindOpen("AchievementView")->As<AchievementView>()->UIParameters().ID,
            static_cast<int>(AchievementType::A_BIT));
  EXPECT_FALSE(Screens::Shows("AchievementView", "Gift", 1));
  Screens::Press("AchievementView", "Gift");
  EXPECT_FALSE(Screens::Shows("AchievementView", "Gift"));
  Screens::Press("AchievementManualPanel", "Pager/Next");
  EXPECT_EQ(Screens::AllOpen("AchievementView").size(), 24u);
  Screens::Press("ManualPanel", "CloseBtn");
  game.Run(4);
  EXPECT_TRUE(Screens::AllOpen("AchievementView").empty());
  EXPECT_EQ(game.Count(game.kCoins), before + ROIGlobalConfig::Get().achievementManualCoinReward);
}
