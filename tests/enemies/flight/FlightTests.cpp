/*
 * Sends thieves flying as bullets and lets arrows land, then checks health, cells, coins and
 * velocity. Throw lifts a unit off the road and shoots it to the right; the tests then let
 * simulated time pass and look at it in mid-flight or after its end.
 */
#include <gtest/gtest.h>

#include "enemies/flight/Arrow.h"
#include "engine/assets/ObjectTemplate.h"
#include "tests/enemies/EnemyStage.h"
#include "traps/chemistry/Elements.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {
namespace {

// One that flies off to the right.
EnemyController& Throw(EnemyStage& stage, Int2 from, float shove, float damage, float reach, float speed) {
  EnemyController& ball = stage.Stand(from);
  ball.GetTransform().Translate(Vec3::Up() * 0.4f, false);
  ball.Shoot(nullptr, Vec3::Right(), shove, damage, reach, speed);
  return ball;
}

TEST(EnemyBullet, HurtsAndShovesThoseInItsWayOnceAndItselfAtTheEnd) {
  EnemyStage stage({"S........", ".........", "........C"});
  EnemyController& victim = stage.Stand({1, 3});
  // The small offset decides to which side the victim is pushed: towards row 0.
  victim.GetTransform().Translate({0, 0, 0.1f}, false);
  EnemyController& ball = Throw(stage, {1, 1}, 0.8f, 20, 6, 3);
  EXPECT_FALSE(ball.CheckShootValidity());
  // Six cells at speed 3 take 2 s, so at 1.9 s the ball still flies and has its full 60 health. A
  // second later it has landed in column 1 + 6 = 7 and paid its own 20.
  stage.Run(1.9);
  EXPECT_EQ(ball.GetVelocity(), Vec3(3, 0, 0));
  EXPECT_EQ(victim.CurrHP(), 40);
  EXPECT_EQ(stage.CellOf(victim), (Int2{0, 3}));
  EXPECT_EQ(ball.CurrHP(), 60);
  stage.Run(1);
  EXPECT_EQ(ball.CurrHP(), 40);
  EXPECT_EQ(stage.CellOf(ball), (Int2{1, 7}));
  EXPECT_TRUE(ball.IsWalking);
}

TEST(EnemyBullet, EndsAtAWallAndMayDieOfIt) {
  EnemyStage stage({"S...#..", "......C"});
  EnemyController& ball = Throw(stage, {0, 1}, 0, 100, 6, 8);
  // The full reach would take 6 / 8 = 0.75 s; an end within 0.5 s must come from the wall in
  // column 4.
  ASSERT_TRUE(stage.RunUntil([&] { return !ball.IsShooting(); }, 0.5));
  EXPECT_EQ(stage.CellOf(ball), (Int2{0, 3}));
  EXPECT_EQ(stage.Coins(), 8);
}

TEST(EnemyBullet, IsBlownBackAndGivesUpBetweenTwoWinds) {
  EnemyStage stage({"S.......C"});
  // Reach 20 at speed 2 lasts 10 s, so the flight can't run out by itself here. Winds a second
  // apart each turn it round, while one that follows after 0.3 s ends it.
  EnemyController& ball = Throw(stage, {0, 4}, 0, 0, 20, 2);
  const auto blowAgainstIt = [&](double after) {
    stage.Run(after);
    Wind wind;
    wind.velocity = -ball.GetVelocity();
    ball.GetComponent<MaterialContainer>()->Material().Move(TriggerState::Enter, wind);
  };
  blowAgainstIt(0.1);
  EXPECT_EQ(ball.GetVelocity(), Vec3(-2, 0, 0));
  blowAgainstIt(1);
  EXPECT_EQ(ball.GetVelocity(), Vec3(2, 0, 0));
  blowAgainstIt(0.3);
  EXPECT_FALSE(ball.IsShooting());
}

TEST(EnemyBullet, PaysNothingWhenItIsClearedAwayInFlight) {
  EnemyStage stage({"S.....C"});
  // Carries the same 100 damage that kills and pays in the wall test, but is removed before it
  // arrives.
  stage.Stand({0, 1}).Shoot(nullptr, Vec3::Right(), 0, 100, 4, 1);
  EnemyGenerator::Instance().ClearEnemyByCamp(true);
  stage.Run(0.1);
  EXPECT_EQ(stage.Coins(), 0);
  EXPECT_EQ(stage.enemyCount, 0);
}

TEST(Arrow, HurtsOnlyTheOtherCampWhereItLands) {
  for (const char* address : {"Enemies/StoneArrow.prefab", "Enemies/IceArrow.prefab"}) {
    EnemyStage stage({"S.....C"});
    // The kind changes camp before a unit of it is made.
    stage.ChangeKind(2, [](EnemyInfo& row) { row.IsEnemyCamp = false; });
    EnemyController &thief = stage.Stand({0, 4}), &ally = stage.Stand({0, 5}, 2);
    Arrow& arrow = *Assets::Load<ObjectTemplate>(address)->Copy(stage.Place({0, 0}), {}).Get<Arrow>();
    bool isBack = false;
    // Listens before Init starts the flight, so the end can't be missed.
    arrow.OnCompleted.Add([&](Arrow&) { isBack = true; });
    arrow.Init(stage.Place({0, 4}), 8, 15, 1.5f, 0.2f, false, nullptr);
    ASSERT_TRUE(stage.RunUntil([&] { return isBack; }, 1));
    EXPECT_EQ(thief.CurrHP(), 45);
    EXPECT_EQ(ally.CurrHP(), ally.MaxHP());
  }
}

}  // namespace
}  // namespace game
