// What the sample game promises a player who pays nothing, worked out from its tables.
#include <gtest/gtest.h>

#include <filesystem>
#include <numeric>
#include <set>

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "config/TrapGrowthTables.h"
#include "config/TrapShopTables.h"
#include "config/TrapTables.h"
#include "config/WaveTables.h"
#include "engine/testing/TestHost.h"
#include "tests/data/GameTables.h"

using namespace game;

namespace {

struct Balance : testing::Test {
  TestHost host;

  // The host is made before this body runs, so the tables are loaded into its world.
  Balance() { UseGameTables(); }

  // The levels in the order in which the chapters list them. Ids without a record are left out, so
  // the result can be used without null checks.
  static std::vector<const LevelInfo*> Story() {
    std::vector<const LevelInfo*> levels;
    for (const auto& chapter : GlobalSetting::Get().LevelIDArray)
      for (const int id : chapter)
        if (const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(id))
          levels.push_back(level);
    return levels;
  }

  // For a first win in Easy.
  static int Pay(const LevelInfo& level, int candies, int score) {
    const float share =
        ScoreRewardMapTableExtension::GetReward(CfgManager::GetTable<ScoreRewardMapTable>(), score);
    // The share for the score is cut to whole coins before the candies are added: 0.5 of 25 gives
    // 12.
    return static_cast<int>(share * static_cast<float>(level.CoinRewardFactor)) +
           candies * ROIGlobalConfig::Get().PerCandyCoin;
  }

  // Gives -1 for a trap that isn't on offer, so a price of 0 still counts as on sale.
  static int ShopPrice(int trap) {
    for (const auto& offer : CfgManager::GetTable<TrapLabSellConfigTable>())
      if (offer.Key == trap) return offer.price;
    return -1;
  }
};

}  // namespace

TEST_F(Balance, EveryLevelIsOpenedByAnEarlierOneAndHasItsSolution) {
  // The set grows along the way, so a level that is opened just by itself or by a later one fails.
  std::set<int> open{Story().front()->ID};
  for (const LevelInfo* level : Story()) {
    EXPECT_TRUE(open.contains(level->ID)) << level->ID;
    EXPECT_TRUE(std::filesystem::exists(Format("tests/levels/{0}.txt", level->ID))) << level->ID;
    open.insert(level->NextLevel.begin(), level->NextLevel.end());
  }
}

// He loses each level twice, then wins it with one candy, and buys energy only when it has run out.
TEST_F(Balance, AClumsyPlayerNeverWaitsForEnergy) {
  constexpr int kDeskFan = 22;
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  int energy = economy.MaxEnergy, coins = 0;
  for (const LevelInfo* level : Story()) {
    // Three tries are taken off at once and the debt is then bought back in whole packs. With
    // packs of 10, a balance of -12 needs two and leaves 8. The cost is per point of energy, hence
    // the product.
    energy -= 3 * economy.EasyLevelEnergyCost;
    for (; energy < 0; energy += economy.PerEnergyAdd)
      coins -= economy.PerEnergyAdd * economy.PerEnergyAddCost;
    // Checked before the reward is added: he must be able to pay for the tries before the win.
    ASSERT_GE(coins, 0) << "in level " << level->ID;
    energy += economy.LevelPassHealth_First;
    coins += Pay(*level, 1, 0);
    // If this leaves him in debt, the check in the next level shows it.
    if (level == Story()[1]) coins -= ShopPrice(kDeskFan);  // a lesson has him buy it
  }
}

TEST_F(Balance, EveryTrapCanBeHad) {
  // Collects what comes without buying single traps: the first ones, the gifts of the levels and
  // the contents of packs. What is missing there must have a price in the shop.
  std::set<int> given(GlobalSetting::Get().InitTrapIDs.begin(), GlobalSetting::Get().InitTrapIDs.end());
  for (const LevelInfo* level : Story())
    for (const auto& traps : level->NewTraps) given.insert(traps.begin(), traps.end());
  for (const auto& pack : CfgManager::GetTable<TrapLabSellPackConfigTable>())
    given.insert(pack.Trap.begin(), pack.Trap.end());
  for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>())
    if (trap.Level == 1 && trap.IsDisplay)
      EXPECT_TRUE(given.contains(trap.ID) || ShopPrice(trap.ID) >= 0) << trap.Note;
}

// As many as fit.
TEST_F(Balance, EveryChoiceBeginsWithTrapsThatTheStoryHasGivenByThen) {
  std::set<int> given(GlobalSetting::Get().InitTrapIDs.begin(), GlobalSetting::Get().InitTrapIDs.end());
  for (const LevelInfo* level : Story()) {
    const std::set<int> offered(level->DefaultSelectedTraps.begin(), level->DefaultSelectedTraps.end());
    // std::ranges::includes needs sorted ranges, which sets are. They also drop duplicates, so a
    // trap listed twice would make the choice too small below.
    EXPECT_TRUE(std::ranges::includes(given, offered)) << level->ID;
    // With 6 places and 4 traps given, 4 are expected.
    EXPECT_EQ(offered.size(), std::min<size_t>(level->TrapNum, given.size())) << level->ID;
    // Added after the checks, since a level's own gifts can't be chosen in it yet.
    for (const auto& traps : level->NewTraps) given.insert(traps.begin(), traps.end());
  }
}

// Further ones become coins.
TEST_F(Balance, ATrapTakesAsManyScrewdriversAsItsSkillsNeed) {
  const TrapEnhanceGlobalSetting& growth = TrapEnhanceGlobalSetting::Get();
  const std::vector<int>& needed = growth.BreakToolNumRequire;
  // If the skills need 1, 2 and 3, the limit must be 6: less would leave a skill out of reach,
  // more would take screwdrivers without use.
  EXPECT_EQ(std::accumulate(needed.begin(), needed.end(), 0), growth.BreakToolTotalLimit);
}

TEST_F(Balance, EveryThiefOfTheManualIsMetInEasy) {
  std::set<int> met;
  for (const auto& wave : CfgManager::GetTable<EnemyGeneratorInfoTable>())
    for (const auto& queue : wave.EnemyNum)
      for (const Int2 group : queue)
        if (wave.Mode == LevelMode::Easy) met.insert(group.x);
  // Bosses come from their own table and count whatever the mode.
  for (const auto& boss : CfgManager::GetTable<BossCommonConfigTable>()) met.insert(boss.BossID);
  for (const EnemyInfo& thief : CfgManager::GetTable<EnemyInfoTable>())
    if (thief.IsDisplayNewEnemyInfo) EXPECT_TRUE(met.contains(thief.ID)) << thief.Note;
}
