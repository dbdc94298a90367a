#include <gtest/gtest.h>

#include "tests/enemies/EnemyStage.h"

namespace game {
namespace {

TEST(Thief, WalksRoundCornersAndTakesCandy) {
  EnemyStage stage({"S..#...", "##.#.#.", "##...#C"});
  const Ref thief = &stage.Spawn({0, 0}, {2, 6});
  EXPECT_EQ(stage.enemyCount, 1);
  const float start = Time::Now();
  ASSERT_TRUE(stage.RunUntil(
      [&] {
        if (thief) EXPECT_FALSE(stage.At(stage.CellOf(*thief)).IsWall());
        return !thief;
      },
      30));
  EXPECT_NEAR(Time::Now() - start, 12 / 0.8, 3);
  EXPECT_EQ(stage.candyLost, 1);
  EXPECT_EQ(stage.Coins(), 0);
  EXPECT_EQ(stage.ends, std::vector{EnemyDeathStyle::EnterGoal});
  EXPECT_EQ(stage.enemyCount, 0);
  EXPECT_TRUE(EnemyGenerator::Instance().EnemyList().empty());
}

TEST(Thief, PaysOnceForTheHitThatKillsIt) {
  EnemyStage stage({"S....C"});
  const Ref thief = &stage.Spawn({0, 0}, {0, 5});
  EXPECT_FALSE(thief->GetDamage(59, nullptr));
  EXPECT_EQ(stage.Coins(), 0);
  EXPECT_TRUE(thief->GetDamage(1, nullptr));
  EXPECT_FALSE(thief->GetDamage(1, nullptr));
  EXPECT_EQ(stage.Coins(), 8);
  stage.Run(3);
  EXPECT_FALSE(thief);
  EXPECT_EQ(stage.ends, std::vector{EnemyDeathStyle::Explode});
  EXPECT_EQ(stage.enemyCount, 0);
}

}  // namespace
}  // namespace game
