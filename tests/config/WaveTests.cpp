/*
 * Checks how the enemy waves of a level are made, either from rounds written in a table or by
 * drawing them within given rules. Fill puts the rounds of one level and mode into a container
 * that is then asked round by round, while RandomRound::Draw makes one round directly from a set
 * of rules. The tests that draw load the game tables first, because the enemy kinds named in the
 * rules are looked up there. Chance is handled by checking limits over many draws or by fixing the
 * seed.
 */
#include <gtest/gtest.h>

#include "config/CfgManager.h"
#include "config/EnemyGenerateContainer.h"
#include "config/EnemyTables.h"
#include "config/RandomRound.h"
#include "engine/testing/TestHost.h"
#include "tests/data/GameTables.h"

namespace game {
namespace {

// The x of an entry is the enemy's ID and y its number. The record is used without a check, so the
// ID must be in the loaded table.
const EnemyInfo& KindOf(Int2 entry) { return *CfgManager::GetTable<EnemyInfoTable>().GetRecord(entry.x); }

// Rules that the tests use as they are or copy and bend. Birth and target points of the same index
// share their x, which lets a test see whether they stay together.
const EnemyGeneratorInfoRandom kRules{.IntervalRange = {10, 20},
                                      .BornPoint = {{1, 0}, {2, 0}, {3, 0}},
                                      .TargetPoint = {{1, 9}, {2, 9}, {3, 9}},
                                      .BornPointRange = {1, 3},
                                      .EnemyIntegral = 50,
                                      .EnemyType = {1, 2, 3, 4, 7, 12},
                                      .MaxEnemyTypeRange = {2, 3},
                                      .MaxEnemyCount = 20,
                                      .RoundDuration = 30,
                                      .BuffPool = {{"Health", {5, 20}}, {"Reward", {5, 20}}},
                                      .BuffCountRange = {2, 2}};

TEST(Waves, WrittenOnesComeAsTheyStandAndMissingOnesAreEmpty) {
  TestHost host;
  CfgManager::Instance().Store<EnemyGeneratorInfoTable>(
      {{.ID = 5, .Round = 1, .Interval = 9, .EnemyNum = {{{1, 4}}}, .IsSuperRound = true},
       {.ID = 5, .Round = 3, .EnemyNum = {{{1, 4}}}}});
  EnemyGenerateContainer waves;
  waves.Fill(CfgManager::GetTable<EnemyGeneratorInfoTable>(), 5, LevelMode::Easy, {0, 3});
  EXPECT_TRUE(host.Logged("level: 5, mode: Easy, round: 1 enemy generator is Null!"));
  // Two rows give three rounds: one without a row keeps its place and is logged.
  ASSERT_EQ(waves.GetRoundCount(), 3);
  // GetRound counts from one, so 0 and 4 lie outside, whereas the Round stored in the first record
  // is 0.
  EXPECT_FALSE(waves.GetRound(0) || waves.GetRound(4));
  const EnemyGenerateRoundInfo& first = *waves.GetRound(1);
  EXPECT_TRUE(first.Round == 0 && first.Interval == 9 && first.IsSuperRound && first.EnemyNum.size() == 1);
  EXPECT_TRUE(waves.GetRound(3)->EnemyNum.empty());
}

TEST(Waves, RandomOnesKeepToTheirRules) {
  TestHost host;
  UseGameTables();
  for (int draw = 0; draw < 200; ++draw) {
    const EnemyGenerateRoundInfo round = RandomRound::Draw(kRules);
    ASSERT_EQ(round.BornPoint.size(), 1u);
    // Queue i of EnemyNum belongs to birth point i, so both lists need the same length.
    ASSERT_EQ(round.EnemyNum.size(), round.BornPoint[0].size());
    std::set<int> kinds;
    int cost = 0, longest = 0;
    for (size_t i = 0; i < round.EnemyNum.size(); ++i) {
      // This would fail if birth and target points were drawn independently of each other.
      EXPECT_EQ(round.TargetPoint[i].x, round.BornPoint[0][i].x);
      int length = 0;
      for (const Int2 entry : round.EnemyNum[i]) {
        kinds.insert(entry.x);
        cost += KindOf(entry).Integral * entry.y;
        length += entry.y;
      }
      EXPECT_GT(length, 0);
      longest = std::max(longest, length);
    }
    EXPECT_LE(kinds.size(), 3u);
    // The enemies may cost no more than the 50 of EnemyIntegral, and less than 20 of it may be
    // left over.
    EXPECT_TRUE(cost > 30 && cost <= 50) << cost;
    // BornSpeed is the time per enemy that lets the longest queue fill the 30 of RoundDuration;
    // with 10 enemies it would be 3.
    EXPECT_FLOAT_EQ(round.BornSpeed * static_cast<float>(longest), 30);
    ASSERT_EQ(round.AdditionalBuff.at(0).size(), 2u);
    // Holds for whole numbers from 5 to 20 alone: 7.5 would be compared with 7, and 21 with 20.
    for (const auto& [name, percent] : round.AdditionalBuff[0])
      EXPECT_EQ(percent, Clamp(std::floor(percent), 5, 20));
  }
}

TEST(Waves, OddRulesGiveTheLeastThatMakesSense) {
  TestHost host;
  UseGameTables();
  // Fixes the number of birth points at two before the change, so the expected number of queues is
  // known.
  const auto draw = [](const std::function<void(EnemyGeneratorInfoRandom&)>& change) {
    EnemyGeneratorInfoRandom rules = kRules;
    rules.BornPointRange = {2, 2};
    change(rules);
    return RandomRound::Draw(rules).EnemyNum;
  };
  using Queues = std::vector<std::vector<Int2>>;
  // A budget of 1 can't cover six types, yet both points still get one enemy each.
  EXPECT_EQ(draw([](auto& rules) {
              rules.EnemyIntegral = 1, rules.MaxEnemyTypeRange = {6, 6};
            }),
            Queues(2, {{1, 1}}));
  // With one type in all and one elite type demanded, the elite has to take the only place.
  EXPECT_EQ(draw([](auto& rules) { rules.EliteTypeRange = rules.MaxEnemyTypeRange = {1, 1}; })[0][0].x, 12);
  // Without enemy types, without points, or with fewer enemies than points (1 against 2), there
  // are no queues at all, not some empty ones.
  EXPECT_EQ(draw([](auto& rules) { rules.EnemyType = {}; }), Queues());
  EXPECT_EQ(draw([](auto& rules) { rules.BornPointRange = {}; }), Queues());
  EXPECT_EQ(draw([](auto& rules) { rules.MaxEnemyCount = 1; }), Queues());
  EXPECT_TRUE(host.Logged("出生点数量大于最大怪物数量"));
}

TEST(Waves, TheSeedDecides) {
  TestHost host;
  UseGameTables();
  // Each call fills a new container, so equal results can come from the seed but not from kept
  // rounds.
  const auto last = [](int seed) {
    EnemyGenerateContainer waves;
    waves.Fill(CfgManager::GetTable<EnemyGeneratorInfoRandomTable>(), 304, LevelMode::Hard, {0, 5}, seed);
    return waves.GetRound(5)->EnemyNum;
  };
  EXPECT_EQ(last(-7), last(-7));
  EXPECT_NE(last(-7), last(8));
}

}  // namespace
}  // namespace game
