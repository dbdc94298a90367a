/*
 * Tests what the chests are worth, what they grant and how their panels present it, on a RunStage
 * driven by short scripts and direct calls. The worth is worked out from the pools of ChestManager
 * and the shop's prices, without opening anything. Grants are checked by comparing the saved
 * counts before and after, read through Owned. The panel tests hand ready-made rewards to the
 * views, then tap, skip or watch an ad and read the cells on screen through CellsInSight.
 */
#include <gtest/gtest.h>

#include "config/FeatureTables.h"
#include "config/ItemTables.h"
#include "config/TrapGrowthTables.h"
#include "config/TrapShopTables.h"
#include "gameserver/service/ShopOffers.h"
#include "savedata/TutorialRecord.h"
#include "shop/chests/ChestManager.h"
#include "tests/analytics/publisher/ScriptedAds.h"
#include "tests/level/RunStage.h"
#include "traplab/TrapLabManager.h"
#include "ui/ingame/chests/ChestPanelItem.h"
#include "ui/ingame/chests/FinalRewardChestPanel.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {
namespace {

// Break-up tools are counted by a getter of their own, so tests that go through mixed rewards ask
// here instead of picking one.
int Owned(int id) {
  return UIUtilities::CheckIsBreakUpTool(id) ? GameDataTool::GetTrapBreakUpToolCountByToolID(id)
                                             : GameDataTool::GetROIItemCount(id);
}

// Sorted, so that the tests don't depend on the order in which the cells are found. Two active
// cells with the same item give its id twice.
std::vector<int> CellsInSight() {
  std::vector<int> ids;
  for (const ChestPanelItem* cell : FindComponents<ChestPanelItem>())
    if (cell->IsActived()) ids.push_back(cell->UIParameters().itemID);
  std::ranges::sort(ids);
  return ids;
}

// In gold, by what the shop asks for the same things.
double MeanWorth(ChestType type, std::map<int, double> prices) {
  // The mean worth of one chest: the weighted mean of a draw, times the rewards in a chest. The
  // prices come by value because the loop turns them into worths in place, so a pool must list an
  // ID once or its price is multiplied twice. An item without a price counts as 0.
  double weights = 0, worth = 0;
  for (const ChestReward* row : ChestManager::Instance().GetPool(type)) {
    // Max is left out of the range unless it equals Min: 2 to 5 gives 2, 3 or 4, with a mean of (2
    // + 5 - 1) / 2 = 3. For 3 to 3 that formula would give 2.5, so Min is taken as it is.
    prices[row->ID] *= row->Min == row->Max ? row->Min : (row->Min + row->Max - 1) / 2.0;
    weights += row->Weight;
    worth += row->Weight * prices[row->ID];
  }
  const double draw = worth / weights;
  // A chest counts as three rewards. Those from levels are three draws, those from the shop two
  // draws and a fixed 5011: with a draw worth 100 and 5011 at 30, that makes 300 against 230.
  return 2 * draw + (type == ChestType::ShopNormal || type == ChestType::ShopRare ? prices[5011] : draw);
}

TEST(Chests, HoldMoreTheBetterTheyAreAndWhatTheyCost) {
  RunStage stage;
  const auto offers = ShopOffers::Load();
  std::map<int, double> prices{{1002, 1}};
  for (const auto& pick : offers->sales.daily_pick_list) prices[pick.item] = pick.unit_price;
  // Runs after the daily picks, so an item on both lists keeps the price from this one.
  for (const ShopItemConfig& item : offers->items) prices[item.id] = item.price;
  const auto traps = CfgManager::GetTable<TrapLabSellConfigTable>();
  // 7001 stands for a trap of any kind, so it gets the average price: traps at 100 and 300 add 50
  // and 150, which makes 200.
  for (const auto& trap : traps) prices[7001] += static_cast<double>(trap.price) / traps.Count();

  const auto compare = [&prices] {
    using enum ChestType;
    double lesser = 0;
    // The order of this list is what is tested. The exchange hands back the worth of the type
    // before and stores this one's, so worths of 10, 20 and 15 fail at the third; the first is
    // compared with 0.
    for (const ChestType type : {LevelNormal, LevelRare, ShopNormal, ShopRare})
      EXPECT_GT(MeanWorth(type, prices), std::exchange(lesser, MeanWorth(type, prices)));
  };
  compare();
  // Holding the traps changes the pools, so the order has to hold for such a player too.
  for (const int trap : TrapLabManager::Instance().GetAllTrap()) stage.Play(Format("give trap {0}", trap));
  compare();
  EXPECT_GE(MeanWorth(ChestType::ShopNormal, prices), ChestManager::Instance().NormalPrice());
  EXPECT_GE(MeanWorth(ChestType::ShopRare, prices), ChestManager::Instance().RarePrice());
  prices[5100] = TrapEnhanceGlobalSetting::Get().BreakUpToolToCoin;  // for whoever has them all
  compare();
}

TEST(Chests, GrantJustWhatTheyShowBeforeTheyShowIt) {
  RunStage stage;
  using enum ChestType;
  for (const ChestType type : {LevelNormal, LevelRare, ShopNormal, ShopRare}) {
    std::map<int, int> due;
    // Starts from what is owned already, since the stage carries on from one chest type to the
    // next.
    for (const ROIItemConfig& item : CfgManager::GetTable<ROIItemConfigTable>())
      due[item.ID] = Owned(item.ID);
    for (const auto& chest : ChestManager::Instance().OpenMultipleChestDontShow(type, 60).first) {
      ASSERT_FALSE(chest.rewards.empty());
      if (type == ShopNormal || type == ShopRare) EXPECT_EQ(chest.rewards[0].itemID, 5011);
      // A reward that isn't in the item table makes at() throw, instead of adding an entry that
      // nobody compares.
      for (const ChestRewardsConfig& reward : chest.rewards) due.at(reward.itemID) += reward.itemCount;
    }
    // Goes through the whole table and not just the rewards, so an item granted without being
    // reported fails as well.
    for (const auto& [id, count] : due) EXPECT_EQ(Owned(id), count) << id;
  }
}

TEST(Chests, OfferNoTrapToWhoHasAllAndDropDrawsWithoutAnEntry) {
  RunStage stage;
  ChestManager& chests = ChestManager::Instance();
  const size_t entries = chests.GetPool(ChestType::ShopRare).size();
  for (const int trap : TrapLabManager::Instance().GetAllTrap()) stage.Play(Format("give trap {0}", trap));
  // The row for a trap is gone from the pool once there is none left to give.
  EXPECT_EQ(chests.GetPool(ChestType::ShopRare).size(), entries - 1);
  // The comparison becomes the weight, 1 for 2001 and 0 for the rest, so one entry can be drawn.
  // As Max is left out, 2 to 3 always gives 2.
  stage.Change<LevelNormalChestRewardsTable>(
      [](auto& row) { row.Weight = row.ID == 2001, row.Min = 2, row.Max = 3; });
  // Three draws are asked for and one reward comes back: an entry isn't drawn twice, and a draw
  // that finds nothing left is logged and dropped.
  EXPECT_EQ(chests.GetChestRewards(ChestType::LevelNormal, 3), (std::vector<ChestRewardsConfig>{{2001, 2}}));
  EXPECT_TRUE(stage.Logged("RandomError"));
}

TEST(Chests, GiveUpOneRewardForEachTapAndCanBeSkipped) {
  RunStage stage;
  ASSERT_TRUE(stage.WaitFor("MainScenePanel"));
  const ChestInfoAndRewards chest{ChestType::ShopNormal,
                                  ChestManager::InvertChestReward({{5011, 3}, {5001, 1}})};
  ChestManager::Instance().ShowChestOpen({chest, chest, chest}, {});
  const std::vector<int> all{5001, 5011};
  // What is in sight after each tap on the first chest: one reward, the other, both together, then
  // nothing as it makes way for the next.
  for (const std::vector<int>& seen : {std::vector{5001}, {5011}, all, {}}) {
    stage.Play("wait 0.1\nclick OpenChestPanel/Mask\nwait 0.7");
    EXPECT_EQ(CellsInSight(), seen);
  }
  stage.Press("OpenChestPanel/Skip/Button");
  // The taps used up one chest of three. Skipping goes straight to the full view of the other two,
  // and one Escape closes each, the last one together with the panel.
  for (int left = 2; left > 0; --left) {
    EXPECT_EQ(CellsInSight(), all);
    stage.Play("key Escape\nwait 0.1");
  }
  EXPECT_FALSE(stage.FindOpen("OpenChestPanel"));
}

TEST(Chests, AnExtraBoxWithOnlyATrapInItPresentsThat) {
  RunStage stage;
  ScriptedAds& ads = ScriptedAds::Start();
  stage.Change<GlobalSettingTable>([](auto& row) { row.MysticChests = {1, 1}; });
  // Leaves 7001 as the one row that can be drawn, so the box is sure to hold a trap.
  stage.Change<RareChestRewardsTable>([](auto& row) { row.Weight = row.ID == 7001; });
  const size_t traps = GameDataTool::GetTrapHoldIDs().size();
  // The chest itself has no rewards, so whatever appears later comes from the extra box.
  ChestManager::Instance().ShowChestOpen({{ChestType::ShopRare, {}}}, {});
  stage.Press("OpenChestPanel/Mask");
  stage.Press("ChestExtraItem/Icon");
  stage.Run(0.6);
  stage.Press("MessageBox/Content/Content/Btn/ADBtn");
  ads.Watch();
  EXPECT_TRUE(stage.WaitFor("GamingNewTrapPanel"));
  EXPECT_EQ(GameDataTool::GetTrapHoldIDs().size(), traps + 1);
  // The trap is presented by its own panel; a cell for it besides would show it twice.
  EXPECT_TRUE(CellsInSight().empty());
}

TEST(FinalChest, PaysAgainForAnAdAndAlwaysLeadsOn) {
  // Without a home button: to the next level, or over the globe at the end of a chapter.
  for (const int level : {104, 404}) {
    RunStage stage;
    ScriptedAds& ads = ScriptedAds::Start();
    // Above both levels of the loop, so neither of them has the button.
    stage.Change<FunctionStartSettingTable>([](auto& row) { row.HomeBtnUnlockLevelA = 405; });
    stage.Play(Format("give item 2002 2\nbring 2002\nlevel {0}\nwait-for round 1 10\nanswer off", level));
    GameDataTool::ViewAVG(105);
    LevelManager::Instance().Pause("LevelFinish");
    constexpr int kScrewdriver = 5101;
    const int limit = TrapEnhanceGlobalSetting::Get().BreakToolTotalLimit;
    // Brings the count to one below the limit, whatever it was: with a limit of 10 and 4 owned it
    // adds 5. Of the two screwdrivers in the chest one then fits and the other is turned into
    // coins.
    GameDataTool::ModifyROIItemCount(kScrewdriver, limit - 1 - Owned(kScrewdriver), PropComeFromType::Shop,
                                     PropCostForType::Null);
    const int coins = GameDataTool::GetCoin(), nuts = GameDataTool::GetROIItemCount(5011);
    UIManager::OpenView(
        "FinalRewardChestPanel",
        FinalRewardChestPanel::Params{
            .rewards = ChestManager::InvertChestReward({{5011, 5}, {5011, 2}, {kScrewdriver, 2}, {1002, 70}}),
            .CoinSettleInfo_ = {.TotalReward = 60, .TranslatedReward = 10},
            .IsFirst_ = true});
    stage.Play("wait 1\nkey Escape\nwait 1\nkey Escape\nkey Escape\nkey Escape\nkey Escape");
    stage.Press("FinalRewardChestPanel/Mask/AdWatch");  // as it comes up
    EXPECT_EQ(ads.shows, 0);
    stage.Run(1);
    stage.Press("FinalRewardChestPanel/Mask/AdWatch");
    ads.Watch();
    stage.Run(6);
    EXPECT_GT(GameDataTool::GetCoin(), coins + 60);  // with those for a screwdriver beyond the limit
    EXPECT_EQ(Owned(kScrewdriver), limit);
    // The rewards are only handed to the view and not granted here, so what arrives is the ad's
    // payment, 5 + 2 = 7. The cells show both shares, 14.
    EXPECT_EQ(GameDataTool::GetROIItemCount(5011), nuts + 7);
    // Adds up the cells, so it doesn't matter whether the two lots of nuts share one.
    int shownNuts = 0;
    for (const ChestPanelItem* cell : FindComponents<ChestPanelItem>())
      if (cell->UIParameters().itemID == 5011) shownNuts += std::stoi(cell->Get<Text>("Count")->GetText());
    EXPECT_EQ(shownNuts, 14);
    stage.Play("click FinalRewardChestPanel/Mask");
    ASSERT_TRUE(stage.WaitFor(level == 104 ? "ReSelectPropPanel" : "MainMenuView")) << level;
    // The last level's props stay behind.
    if (level == 104) stage.Play("answer on\nwait-for level 105 20\nexpect coins 300");
  }
}

TEST(FinalChest, BringsTheLessonOnTheLabLaterToWhoClosedTheGameAtTheChestBefore) {
  RunStage stage;
  stage.Play("give passed 102\nlevel 203\nanswer off\nforget 105 106");
  LevelManager::Instance().Pause("LevelFinish");
  UIManager::OpenView("FinalRewardChestPanel", FinalRewardChestPanel::Params{.levelIndex_ = 203});
  stage.Run(10);
  // Shows that the record isn't set beforehand and that time alone doesn't set it; leaving the
  // chest does.
  EXPECT_FALSE(GameDataTool::IsViewedTutorial(TutorialRecord::INTERFACE_LeaveSettlementToLab2)) << "no tap";
  stage.Play("key Escape\nwait 1");
  EXPECT_TRUE(GameDataTool::IsViewedTutorial(TutorialRecord::INTERFACE_LeaveSettlementToLab2));
}

}  // namespace
}  // namespace game
