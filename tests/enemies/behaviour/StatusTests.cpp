/*
 * Puts units under stuns, ice, locks, poison, fire, shocks and wind, and measures what that costs
 * them. Most tests send a unit down a straight lane and compare the way it made with the way it
 * should have made at its pace of 0.8 a second. Others read health, the figure's speed or the
 * callbacks that tell the end of an effect. The last tests are about bodies and winds that must
 * not outlast their cause. Time passes only through the stage, so an effect shows after a Run or
 * Step.
 */
#include <gtest/gtest.h>

#include "enemies/EnemyAnimator.h"
#include "engine/picture/Renderer.h"
#include "tests/traps/TrapStage.h"
#include "traps/chemistry/Elements.h"

namespace game {
namespace {

const std::vector<std::string> kLane = {"S...........C"};

// Seconds of walking that it loses within six.
TEST(Status, CostsTheWayThatToughnessLetsIt) {
  struct Case {
    const char* name;
    std::function<void(EnemyController&)> act;
    float lost;
  };
  // Toughness 0.5 halves most durations: a stun of 4 costs 2, a slow by half for 4 lasts 2 and
  // costs 1. It has no say over a full freeze, a slow in a layer of its own, or a duration of -1,
  // which has no end. The two poisons last 1 and 2 seconds after halving: one second at a
  // standstill, then one at half speed, makes 1.5. Fear costs 4 * 0.25 = 1.
  const Case cases[] = {
      {"nothing", [](auto&) {}, 0},
      {"stun", [](auto& unit) { unit.Stun(4); }, 2},
      {"freeze", [](auto& unit) { unit.Frozen(4, false); }, 2},
      {"freeze in full", [](auto& unit) { unit.Frozen(4, true); }, 4},
      {"freeze for ever", [](auto& unit) { unit.Frozen(-1, false); }, 6},
      {"thaw", [](auto& unit) { unit.Frozen(-1, false), unit.UnFrozen(); }, 0},
      {"lock", [](auto& unit) { unit.Locked(4, nullptr); }, 2},
      {"lock for ever", [](auto& unit) { unit.Locked(-1, nullptr); }, 6},
      {"slow", [](auto& unit) { unit.Decelerate(0.5f, 4, "Default"); }, 1},
      {"slow in a layer", [](auto& unit) { unit.Decelerate(0.5f, 4, "Net"); }, 2},
      {"the strongest poison",
       [](auto& unit) { unit.Poison(0, 1, 2, nullptr), unit.Poison(0, 0.5f, 4, nullptr); }, 1.5f},
      {"fear doesn't turn it",
       [](auto& unit) {
         unit.Fear(4, 4, 0.25f, {0, 5});
       },
       1},
      {"nor does a walk back",
       [](auto& unit) {
         unit.BackPoint({0, 0}, 2);
       },
       0},
      {"sure shocks", [](auto& unit) { unit.Electric(3.02f, 2, 1); }, 2},
      {"harmless shocks", [](auto& unit) { unit.Electric(3, 2, 0); }, 0},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.name);
    EnemyStage stage(kLane);
    // Has to come before the unit is spawned, which is to start out with this toughness.
    stage.ChangeKind(1, [](EnemyInfo& row) { row.Toughness = 0.5f; });
    EnemyController& unit = stage.Spawn({0, 0}, {0, 12});
    const float start = stage.PlaceOf(unit).x;
    test.act(unit);
    stage.Run(6);
    // Undisturbed it makes 6 * 0.8 = 4.8 of the 12 cells, so it never arrives and cuts the measure
    // short. A stun that costs 2 leaves 3.2, and 6 - 3.2 / 0.8 = 2.
    EXPECT_NEAR(6 - (stage.PlaceOf(unit).x - start) / 0.8f, test.lost, 0.2);
    const Animator& figure = *unit.animator().animator;
    // An effect that has ended must give the figure its normal speed back; only those without an
    // end may still hold it.
    EXPECT_EQ(figure.IsEnabled() && figure.speed == 1, test.lost < 6);
    // Fear and the walk back were given other cells, yet the goal must still be the candy's.
    EXPECT_EQ(unit.InternalData().TargetPos, (Int2{0, 12}));
  }
}

TEST(Status, OfTwoOfAKindTheLongerOneCounts) {
  struct Case {
    const char* name;
    std::function<void(EnemyController&)> longer, shorter;
  };
  const Case cases[] = {
      {"frozen", [](auto& unit) { unit.Frozen(5, true); }, [](auto& unit) { unit.Frozen(1, true); }},
      {"frozen for ever", [](auto& unit) { unit.Frozen(-1, true); },
       [](auto& unit) { unit.Frozen(1, true); }},
      {"stunned", [](auto& unit) { unit.Stun(5); }, [](auto& unit) { unit.Stun(1); }},
  };
  for (const Case& test : cases) {
    EnemyStage stage(kLane);
    EnemyController& unit = stage.Spawn({0, 0}, {0, 12});
    test.longer(unit);
    stage.Run(2);
    const Vec3 place = stage.PlaceOf(unit);
    test.shorter(unit);
    // This ends 4.5 seconds after the longer effect began, still within its 5. Had the shorter one
    // replaced it, the unit would have been free after 3 and walked on.
    stage.Run(2.5);
    EXPECT_EQ(stage.PlaceOf(unit), place) << test.name;
  }
}

TEST(Status, AShockThatIsOverLendsNoStrengthToTheNext) {
  EnemyStage stage(kLane);
  EnemyController& unit = stage.Spawn({0, 0}, {0, 12});
  unit.Electric(1, 1, 1);
  stage.Run(3);
  // Measured only now, when the first shock is over, so that its cost stays out of the sum. Three
  // free seconds then make 2.4.
  const float start = stage.PlaceOf(unit).x;
  unit.Electric(3, 1, 0);
  stage.Run(3);
  EXPECT_NEAR((stage.PlaceOf(unit).x - start) / 0.8f, 3, 0.2);
}

TEST(Status, ACagedThiefStandsStillWhateverElseEnds) {
  EnemyStage stage(kLane);
  EnemyController& unit = stage.Spawn({0, 0}, {0, 12});
  // A reference, so each check below reads the speed of that moment.
  const float& speed = unit.animator().animator->speed;
  unit.Locked(4, nullptr);
  unit.Stun(0.5f);
  unit.Electric(2, 0.5f, 1);
  // The stun and the shocks are over by now, the lock of 4 is not. Whichever ends first must not
  // set the figure going.
  stage.Run(3);
  EXPECT_EQ(speed, 0);
  stage.Run(1.5);
  EXPECT_EQ(speed, 1);
}

TEST(Status, FireAndPoisonHurtOverTimeAndTellTheirEnd) {
  EnemyStage stage(kLane);
  stage.ShowEffects();
  EnemyController& unit = stage.Stand({0, 2});
  // What the renderer wears on top of its own material.
  const auto coats = [&] { return unit.GetRenderers()[0]->SharedMaterials().size() - 1; };
  int ends = 0;
  unit.OnBurnBuffEnd.Add([&] { ends += 1; });
  unit.OnPoisonBuffEnd.Add([&] { ends += 10; });
  for (const float health : {50.0f, 40.0f}) {
    unit.Burn(3, 1, nullptr);
    // Changes the fire that is already burning, so it must follow Burn. Each round then costs 10:
    // 60 to 50, then 50 to 40.
    unit.ChangeBurnTime(10, 0.5f);
    stage.Run(0.5);
    EXPECT_EQ(coats(), 1u);
    stage.Run(1);
    EXPECT_EQ(coats(), 0u);
    EXPECT_NEAR(unit.CurrHP(), health, 0.5);
  }
  unit.Poison(5, 0, 1, nullptr);
  // The two poisons hurt side by side: 5 * 1 + 5 * 2 = 15, which takes 40 down to 25.
  unit.Poison(5, 0, 2, nullptr);
  stage.Run(3);
  EXPECT_NEAR(unit.CurrHP(), 25, 1);
  EXPECT_EQ(unit.LastAttackType, AttackObjectType::Element);
  // Two fires give 1 each and the poisons 10 together: overlapping ones tell a single end, when
  // the last is over.
  EXPECT_EQ(ends, 12);
}

TEST(Status, ACuredPoisonSlowsNoMore) {
  EnemyStage stage(kLane);
  EnemyController& unit = stage.Spawn({0, 0}, {0, 12});
  unit.Poison(0, 0.9f, 10, nullptr);
  // Lets the slowing take hold, or there would be nothing to cure.
  stage.Run(0.1);
  unit.StopPoison();
  stage.Run(0.1);
  EXPECT_EQ(unit.InternalData().VelocityFactor.Value(), 1);
}

TEST(Status, FireCracksTheIce) {
  EnemyStage stage(kLane);
  EnemyController& unit = stage.Stand({0, 2}, 2);
  unit.Frozen(-1, false);
  stage.Run(0.1);
  // A burn of strength 0 does no harm by itself, and the ice has no end of its own, so what is
  // seen below comes from fire meeting ice.
  unit.Burn(0, 1, nullptr);
  stage.Run(0.1);
  EXPECT_EQ(unit.CurrHP(), 50);
  EXPECT_FALSE(unit.InternalData().FrozenData.FrozenFlag);
}

TEST(Status, ALockTellsOnceThatItIsOver) {
  EnemyStage stage(kLane);
  EnemyController& unit = stage.Stand({0, 2});
  int calls = 0;
  ASSERT_TRUE(unit.Locked(1, [&] { ++calls; }));
  stage.Run(0.9);
  EXPECT_EQ(calls, 0);
  // Runs well past the end, to catch a second call.
  stage.Run(1);
  EXPECT_EQ(calls, 1);
}

TEST(Status, WindHelpsOrHindersByItsDirectionAlone) {
  for (const auto& [direction, factor] :
       {std::pair{Vec3(9, 0, 0), 1.5f}, {{-1, 0, 0}, 0.5f}, {{0, 0, 5}, 1.0f}}) {
    EnemyStage stage(kLane);
    EnemyController& unit = stage.Spawn({0, 0}, {0, 12});
    const float start = stage.PlaceOf(unit).x;
    Wind wind;
    wind.velocity = direction;
    unit.Move(TriggerState::Enter, wind);
    stage.Run(2);
    unit.Move(TriggerState::Exit, wind);
    stage.Run(2);
    // Two seconds in the wind and two without: 1.6 * (1.5 + 1) = 4 with it, 2.4 against it, 3.2
    // across. A wind of 9 helps by the same half by which one of 1 hinders.
    EXPECT_NEAR(stage.PlaceOf(unit).x - start, 1.6f * (factor + 1), 0.2);
  }
}

TEST(Status, ASwallowedUnitLeavesNoPieces) {
  EnemyStage stage(kLane);
  const Ref unit = &stage.Stand({0, 2});
  // Must come before Kill, which then reports the death as a swallowing and scatters nothing.
  unit->Swallow();
  unit->Kill(true);
  stage.Run(0.1);
  EXPECT_FALSE(unit);
  EXPECT_EQ(stage.ends, std::vector{EnemyDeathStyle::Swallow});
  EXPECT_FALSE(FindObject("Shoe(Clone)"));
}

TEST(Status, AWindDoesNotClingToThoseWhoHaveLeftIt) {
  constexpr int kFan = 22;
  struct Case {
    const char* name;
    std::function<void(TrapStage&, TrapBase&, EnemyController&)> act;
  };
  const Case cases[] = {
      {"sold", [](auto&, auto& fan, auto&) { fan.DestroyTrap(true); }},
      {"turned",
       [](auto& stage, auto& fan, auto&) {
         fan.Move();
         fan.GetTransform().SetForward(Vec3::Forward());
         stage.Step();
         fan.ConfirmMovement();
       }},
      {"taken by a portal",
       [](auto& stage, auto&, auto& unit) {
         unit.Enter();
         stage.Run(0.2);
         unit.GetTransform().SetPosition(stage.Place({0, 4}));
         unit.Exit(Vec3::Right(), Quat());
       }},
  };
  for (const Case& test : cases) {
    TrapStage stage({"S....C", "......"});
    TrapBase& fan = stage.Put(kFan, {1, 0}, TrapStage::kRight);
    EnemyController& unit = stage.Dummy({1, 1});
    // Stays bound to the unit's own value, so it shows when the wind comes and when it goes.
    const Vec3& wind = unit.InternalData().WindVelocity;
    ASSERT_TRUE(stage.RunUntil([&] { return wind != Vec3(); }, 3)) << test.name;
    test.act(stage, fan, unit);
    stage.Run(0.5);
    EXPECT_EQ(wind, Vec3()) << test.name;
  }
}

TEST(Status, ASwallowedUnitSinksIntoItsTrapAndGoesAtTheLatestWithIt) {
  constexpr int kToybox = 24;
  for (const bool isSold : {false, true}) {
    TrapStage stage(kLane);
    TrapBase& box = stage.Put(kToybox, {0, 2});
    const Ref unit = &stage.Dummy({0, 2}, 1);
    ASSERT_TRUE(stage.RunUntil([&] { return unit->IsDead(); }));
    stage.Run(2);
    ASSERT_TRUE(unit);
    EXPECT_LT(stage.PlaceOf(*unit).y, -0.4f);
    if (isSold) box.DestroyTrap(true);
    // Sold, the trap takes the body along within 2 seconds; otherwise the body may stay for up to
    // 20. Either way the unit is counted out once.
    EXPECT_TRUE(stage.RunUntil([&] { return !unit; }, isSold ? 2 : 20));
    EXPECT_EQ(stage.enemyCount, 0);
    EXPECT_EQ(stage.ends.size(), 1u);
  }
}

}  // namespace
}  // namespace game
