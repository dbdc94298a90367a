/*
 * Moves units against their will, by pushes, throws, shifts, hooks, slings and gravity, and checks
 * where they end up and in what state. Each test draws a small map in characters, stands units on
 * it by row and column, acts on one and lets game time run before it measures. Some then go on
 * from the state reached so far, so the order of their steps counts. The last test needs a
 * TrapStage, because there a real trap has to do the holding.
 */
#include <gtest/gtest.h>

#include "engine/physics/CapsuleCollider.h"
#include "tests/traps/TrapStage.h"
#include "traps/holding/Grapple.h"

namespace game {
namespace {

const std::vector<std::string> kYard = {"S.......#", "........#", "C.......#"};

TEST(Displacement, CarriesAUnitAsFarAsItsMassAllows) {
  struct Case {
    const char* name;
    // Works as a share of the way: the smaller it is, the harder the unit is to move.
    float mass;
    std::function<void(EnemyController&)> act;
    float way;
  };
  const Vec3 east = Vec3::Right();
  const auto fling = [&](EnemyController& unit) {
    unit.Thrown(EnemyStage::PlaceOf(unit), east * 3, 45, nullptr);
  };
  // A push of 2 at mass 0.5 goes 2 * 0.5 = 1, and a throw of 3 goes 1.5. A shift never gains from
  // lightness: mass 3 still gives 2, not 6. A forced shift and a spit ignore the mass. Inhale
  // comes before Throw in the spits, as the unit has to be held first.
  const Case cases[] = {
      {"push", 1, [&](auto& unit) { unit.Pushed(east, 2, nullptr); }, 2},
      {"push a heavy one", 0.5f, [&](auto& unit) { unit.Pushed(east, 2, nullptr); }, 1},
      {"throw", 1, fling, 3},
      {"throw a heavy one", 0.5f, fling, 1.5f},
      {"throw without a flight", 0, fling, 0},
      {"shift a light one", 3, [&](auto& unit) { unit.Shifted(east, 2, false, nullptr); }, 2},
      {"shift a heavy one", 0.5f, [&](auto& unit) { unit.Shifted(east, 2, false, nullptr); }, 1},
      {"shift by force", 0.5f, [&](auto& unit) { unit.Shifted(east, 2, true, nullptr); }, 2},
      {"spit out", 0.5f, [&](auto& unit) { unit.Inhale(), unit.Throw(east, 3, 0, 1, 0, nullptr); }, 3},
      {"spit nowhere", 1, [&](auto& unit) { unit.Inhale(), unit.Throw(east, 0, 0, 1, 0, nullptr); }, 0},
      {"locked", 1, [&](auto& unit) { unit.Locked(1, nullptr), unit.Pushed(east, 2, nullptr), fling(unit); },
       0},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.name);
    EnemyStage stage(kYard);
    EnemyController& unit = stage.Stand({1, 1});
    const Vec3 start = stage.PlaceOf(unit);
    unit.ModifyMass(test.mass);
    test.act(unit);
    stage.Run(2);
    EXPECT_LT(Distance(stage.PlaceOf(unit), start + east * test.way), 0.15f)
        << stage.PlaceOf(unit).x - start.x;
    // Wherever it went, it must be on its feet again and walking within the two seconds.
    EXPECT_TRUE(unit.IsWalking);
    EXPECT_NEAR(unit.GetTransform().Up().y, 1, 0.01);
  }
}

TEST(Displacement, AWallStopsAPushAndStunsByItsSpeed) {
  EnemyStage stage(kYard);
  EnemyController& unit = stage.Stand({1, 6});
  // One free cell lies before the wall at column 8, so most of the 6 is left when it hits.
  unit.Pushed(Vec3::Right(), 6, nullptr);
  stage.Run(0.6);
  EXPECT_EQ(stage.CellOf(unit), (Int2{1, 7}));
  EXPECT_NEAR(unit.InternalData().StunData.Duration, 1.5, 0.1);
  EXPECT_NEAR(unit.GetTransform().LocalScale().z, 0.2, 0.01);
}

TEST(Displacement, WaterAndAbyssesKillAndPay) {
  for (const char* row : {"S..~.C", "S.. .C"}) {
    SCOPED_TRACE(row);
    EnemyStage stage({row, "......"});
    // A Ref turns empty once the unit is destroyed, which the wait further down relies on.
    const Ref unit = &stage.Stand({0, 1});
    unit->Thrown(stage.PlaceOf(*unit), stage.Place({0, 3}) - stage.PlaceOf(*unit), 45, nullptr);
    ASSERT_TRUE(stage.RunUntil([&] { return unit->IsDead(); }, 2));
    // The reward is paid at death, while the body is still sinking and not yet removed.
    EXPECT_EQ(stage.Coins(), 8);
    stage.Run(0.5);
    EXPECT_LT(stage.PlaceOf(*unit).y, -1);
    EXPECT_TRUE(stage.RunUntil([&] { return !unit; }, 2));
    EXPECT_EQ(stage.ends, std::vector{EnemyDeathStyle::Drown});
  }
}

TEST(Displacement, AGrabbedUnitHangsOverWaterUntilItIsDropped) {
  EnemyStage stage({"S..~.C", "......"});
  EnemyController& unit = stage.Stand({0, 1});
  Transform& hook = SceneObject::Create("Hook").GetTransform();
  hook.SetPosition(stage.Place({0, 3}) + Vec3::Up());
  ASSERT_TRUE(unit.Grabbed(&hook, nullptr));
  // All four must refuse: the chain stops at the first that says yes, and that already fails the
  // test.
  EXPECT_FALSE(unit.Locked(1, nullptr) || unit.Grabbed(&hook, nullptr) || unit.Inhale() || unit.Enter());
  stage.Run(1);
  EXPECT_EQ(stage.PlaceOf(unit), hook.Position());
  EXPECT_FALSE(unit.IsDead());
  // Only the hook kept it from the water below, so letting go is enough to kill it.
  unit.Released();
  EXPECT_TRUE(stage.RunUntil([&] { return unit.IsDead(); }, 1));
}

TEST(Displacement, ASlungUnitFliesOverWallsHurtsOthersAndSticksInTheGround) {
  EnemyStage stage({"S..#...C", "........"});
  EnemyController& bystander = stage.Stand({0, 6});
  EnemyController& unit = stage.Stand({0, 1});
  unit.Shoot(stage.Place({0, 5}), 0, 60, true, 20, 1.5f, nullptr);
  // Head down means that it has landed and sticks in the ground.
  ASSERT_TRUE(stage.RunUntil([&] { return unit.GetTransform().Up().y < -0.999f; }, 3));
  EXPECT_EQ(stage.CellOf(unit), (Int2{0, 5}));
  // The bystander, one cell from the landing, pays the 20 of the shot: 60 - 20 = 40. The slung
  // unit itself loses nothing.
  EXPECT_EQ(bystander.CurrHP(), 40);
  EXPECT_EQ(unit.CurrHP(), 60);
  stage.Run(0.9);
  EXPECT_FALSE(unit.BodyCollider().IsEnabled());
  stage.Run(1.5);
  EXPECT_TRUE(unit.BodyCollider().IsEnabled() && unit.IsWalking);
}

TEST(Displacement, AGravityFieldPullsAFlyerDownWhileItLasts) {
  EnemyStage stage(kYard);
  EnemyController& flyer = stage.Stand({1, 1}, 5);
  const float height = flyer.Bottom().y;
  ASSERT_GT(height, 0.5f);
  // The pull has to be renewed in each step. Fifty steps make one second, and once the calls stop
  // the flyer rises to its old height within half a second.
  for (int step = 0; step < 50; ++step) flyer.ApplyGravity(3), stage.Step();
  EXPECT_NEAR(flyer.Bottom().y, 0, 0.001);
  stage.Run(0.5);
  EXPECT_NEAR(flyer.Bottom().y, height, 0.001);
}

TEST(Displacement, NobodyEndsUpBehindTheBorder) {
  EnemyStage stage({"####", "S..C", "####"});
  EnemyController& unit = stage.Stand({1, 1});
  unit.GetTransform().SetPosition(stage.Place({1, 0}));
  // This step lets the unit be seen in column 0. It is then brought back to that cell, not to
  // column 1 where it began.
  stage.Step();
  unit.GetTransform().SetPosition(stage.Place({0, 0}) - Vec3::Right());
  stage.Run(0.2);
  EXPECT_EQ(stage.CellOf(unit), (Int2{1, 0}));
}

TEST(Displacement, AUnitInAWallIsPutOutOrDies) {
  EnemyStage stage({"S.#..", "....C"});
  EnemyController& unit = stage.Stand({0, 1});
  // The shift of 0.3 puts it nearer to the right side of the wall, so it comes out in column 3 and
  // not in column 1.
  unit.GetTransform().SetPosition(stage.Place({0, 2}) + Vec3(0.3f, 0, 0));
  stage.Run(0.5);
  EXPECT_EQ(stage.CellOf(unit), (Int2{0, 3}));

  // Far from the map there is no cell to put it out to. It is given about five seconds: alive at
  // 4.9, dead at 5.1.
  unit.GetTransform().SetPosition({-20, 0, 20});
  stage.Run(4.9);
  EXPECT_FALSE(unit.IsDead());
  stage.Run(0.2);
  EXPECT_TRUE(unit.IsDead());
}

TEST(Displacement, OnlyOneWhoIsHardToMoveTearsHimselfOffAHook) {
  constexpr int kHook = 16;
  // Mass 0.25 is below the threshold of 0.5 and tears loose after half a second. Mass 0.5 is not
  // below it and hangs on for the whole wait of 3, so 3 here means never.
  for (const auto& [mass, heldFor] : {std::pair{0.25f, 0.5f}, {0.5f, 3.0f}}) {
    TrapStage stage(kYard);
    stage.Values<TrapInfo_Grapple>(kHook).MassThreshold = 0.5f;
    stage.Values<TrapInfo_Grapple>(kHook).MoveWeight = 2;
    TrapBase& hook = stage.Put(kHook, {0, 8}, TrapStage::kLeft);
    EnemyController& unit = stage.Dummy({2, 3});
    unit.Info().mass = mass;
    Transform& point = SceneObject::Create("Hook").GetTransform();
    point.SetPosition(stage.PlaceOf(unit));
    ASSERT_TRUE(unit.Grabbed(&point, &hook));
    const float start = Time::Now();
    // The result goes unchecked, since for the second unit running out of time is the expected
    // end.
    stage.RunUntil([&] { return !unit.IsLocked(); }, 3);
    EXPECT_NEAR(Time::Now() - start, heldFor, 0.1);
  }
}

}  // namespace
}  // namespace game
