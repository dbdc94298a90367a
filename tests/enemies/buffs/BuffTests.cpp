/*
 * Gives buffs to standing or walking units and checks what they change: speed, mass, health,
 * targets, and what happens at death or in water. Give builds a buff and hands it to the unit's
 * controller, which takes it or refuses it. Many buffs act only as time passes, so a step or a run
 * lies between giving and checking. Units start with 60 health, from which the expected numbers
 * follow.
 */
#include <gtest/gtest.h>

#include "enemies/buffs/BombBuff.h"
#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/CoinRewardBuff.h"
#include "enemies/buffs/DeathExplodeBuff.h"
#include "enemies/buffs/IceWallBombBuff.h"
#include "enemies/buffs/InvalidDrownBuff.h"
#include "enemies/buffs/InvalidPortalBuff.h"
#include "enemies/buffs/InvalidTrapTargetBuff.h"
#include "enemies/buffs/ShieldBuff.h"
#include "enemies/buffs/TemperatureLossBuff.h"
#include "enemies/buffs/WeightAndHealthBuff.h"
#include "enemies/buffs/WeightLossBuff.h"
#include "enemies/buffs/WhipBuff.h"
#include "tests/enemies/EnemyStage.h"
#include "traps/chemistry/MaterialContainer.h"
#include "traps/tiles/IceWall.h"

namespace game {
namespace {

const std::vector<std::string> kSquare = {"S......", "....I..", ".~....C"};

// The pointer keeps the type T, by which the controller tells unique buffs apart. The arguments
// are deduced as they are written, so a float needs its f.
template <class T, class... Args>
bool Give(EnemyController& unit, Args... args) {
  return unit.buffController().AddBuff(std::make_shared<T>(args...));
}

TEST(Buffs, UniqueOnesGoByTheTypeTheyAreHandedOverAs) {
  EnemyStage stage(kSquare);
  EnemyController& unit = stage.Stand({0, 2});
  EXPECT_TRUE(Give<WhipBuff>(unit, 0.5f));
  EXPECT_FALSE(Give<WhipBuff>(unit, 2.0f));
  // Refused when handed over as what Clone returns, though no such buff is there yet; as its own
  // type it is taken in the next line.
  EXPECT_FALSE(unit.buffController().AddBuff(InvalidPortalBuff().Clone()));
  EXPECT_TRUE(Give<InvalidPortalBuff>(unit));
  EXPECT_FALSE(unit.Enter());
  stage.Step();
  // 1 + 0.5 from the first whip alone; the refused one left no trace.
  EXPECT_EQ(unit.InternalData().VelocityFactor.GetLayerValue("Buff"), 1.5f);
  unit.buffController().RemoveBuff<WhipBuff>();
  stage.Step();
  EXPECT_EQ(unit.InternalData().VelocityFactor.GetLayerValue("Buff"), 1);
}

TEST(Buffs, AnApplyEndsWithItsScopeAndAllowsNoOtherMeanwhile) {
  EnemyStage stage(kSquare);
  EnemyController& unit = stage.Stand({0, 2});
  {
    // Has to stay alive in this block. Damage consults the buffs too, so it throws as long as the
    // apply is open, and works again after the brace.
    const auto applying = unit.buffController().ApplyBuff<IDrownBuff>();
    EXPECT_THROW(unit.GetDamage(1, nullptr), std::logic_error);
  }
  Give<InvalidTrapTargetBuff>(unit, std::vector{3}, TargetType::Trigger);
  // An entry of 3 also covers 203, but only for the kind of targeting it names: with the flag set
  // the unit is still a target.
  EXPECT_FALSE(unit.IsTarget(203, false));
  EXPECT_TRUE(unit.IsTarget(203, true));
  EXPECT_TRUE(unit.IsTarget(4, false));
}

TEST(Buffs, AShieldTakesDamageUntilItBreaksOrEnds) {
  EnemyStage stage(kSquare);
  stage.ShowEffects();
  EnemyController& unit = stage.Stand({0, 2});
  Give<ShieldBuff>(unit, ShieldBuff::Data{30, 5});
  // The shield holds 30. The first two hits use up 25, the third takes the last 5 and lets 5
  // through, 60 to 55, and the fourth strikes in full.
  for (const auto& [damage, health] : {std::pair{10.0f, 60.0f}, {15, 60}, {10, 55}, {10, 45}}) {
    unit.GetDamage(damage, nullptr);
    stage.Step();
    EXPECT_EQ(unit.CurrHP(), health);
  }
  Give<ShieldBuff>(unit, ShieldBuff::Data{30, 5});
  // Just past its 5 seconds, so the unused shield is gone and the hit costs all of its 10.
  stage.Run(5.1);
  unit.GetDamage(10, nullptr);
  EXPECT_EQ(unit.CurrHP(), 35);
}

TEST(Buffs, MealsAndWeightLossCountOnce) {
  EnemyStage stage(kSquare);
  EnemyController& unit = stage.Stand({0, 2});
  for (int i = 0; i < 2; ++i) {
    Give<WeightAndHealthBuff>(unit, WeightAndHealthBuff::Data{0.25f, 10});
    Give<WeightLossBuff>(unit, 2.0f);
    unit.buffController().RemoveBuff<WeightLossBuff>();
  }
  // Ten steps, in which a meal must not be counted again: 60 + 10 + 10 = 80 and 1 + 0.25 + 0.25 =
  // 1.5.
  stage.Run(0.2);
  EXPECT_EQ(unit.CurrHP(), 80);
  EXPECT_EQ(unit.BodySize(), 1.5f);
  EXPECT_EQ(unit.Info().Mass(), 2);
}

TEST(Buffs, ABombKillsItsBearerForNothingAndHurtsThoseAround) {
  EnemyStage stage(kSquare);
  EnemyController &bearer = stage.Stand({0, 2}), &near = stage.Stand({0, 3}), &far = stage.Stand({0, 5});
  // Goes off after 2 seconds for 25 within 1.2: the neighbour one cell away drops to 35, the unit
  // three cells away keeps its 60.
  Give<BombBuff>(bearer, 2.0f, 25.0f, 1.2f);
  stage.Run(1.9);
  EXPECT_FALSE(bearer.IsDead());
  stage.Run(0.5);
  EXPECT_TRUE(bearer.IsDead());
  EXPECT_EQ(near.CurrHP(), 35);
  EXPECT_EQ(far.CurrHP(), 60);
  EXPECT_EQ(stage.Coins(), 0);
}

TEST(Buffs, AnIceWallBombStopsItsBearerAndTellsItsVictimsApart) {
  EnemyStage stage(kSquare);
  EnemyController& near = stage.Stand({1, 2});
  // Spawned with a goal, not just stood there, so that its standing still means something.
  EnemyController& bearer = stage.Spawn({1, 3}, {2, 6});
  const IceWall& ice = stage.Upper<IceWall>({1, 4});
  Give<IceWallBombBuff>(bearer, 60.0f, 1.5f, 25.0f, 7.0f, 0.0f, &bearer.GetTransform());
  // Sets it off by hand, long before its time of 60 is up.
  bearer.buffController().GetBuff<IceWallBombBuff>()->Explode();
  const Vec3 place = stage.PlaceOf(bearer);
  stage.Run(0.36);
  EXPECT_EQ(stage.PlaceOf(bearer), place);
  // The blast comes between 0.36 and 0.46 seconds after the call and takes 25 from units, but 7
  // from the ice.
  stage.Run(0.1);
  EXPECT_TRUE(bearer.IsDead());
  EXPECT_EQ(near.CurrHP(), 35);
  EXPECT_EQ(ice.MaxHP() - ice.CurrHP(), 7);
}

TEST(Buffs, CursesGoOffOneAfterTheOtherWhileTheyLast) {
  EnemyStage stage(kSquare);
  std::vector<EnemyController*> row;
  for (int column = 1; column <= 4; ++column) row.push_back(&stage.Stand({0, column}));
  Give<DeathExplodeBuff>(*row[0], 5.0f, 100.0f);
  Give<DeathExplodeBuff>(*row[1], 5.0f, 100.0f);
  Give<DeathExplodeBuff>(*row[2], 0.5f, 100.0f);
  // Outlasts the third curse of 0.5, but not the other two.
  stage.Run(1);
  // The first death kills the second unit, whose own curse kills the third, all within this call.
  // The third curse has run out, so the fourth unit is unhurt. Three deaths pay 3 * 8 = 24.
  row[0]->GetDamage(100, nullptr);
  EXPECT_TRUE(row[2]->IsDead());
  EXPECT_EQ(row[3]->CurrHP(), 60);
  EXPECT_EQ(stage.Coins(), 24);
}

TEST(Buffs, OneThatCannotDrownStaysInTheWater) {
  EnemyStage stage(kSquare);
  EnemyController& unit = stage.Stand({0, 2});
  int steps = 0;
  unit.OnStayAtWater.Add([&] { ++steps; });
  // Comes before the move, or the unit would drown in the first step.
  Give<InvalidDrownBuff>(unit);
  unit.GetTransform().SetPosition(stage.Place({2, 1}));
  stage.Run(1);
  // One call for each step of 0.02 seconds.
  EXPECT_EQ(steps, 50);
  EXPECT_FALSE(unit.IsDead());
}

TEST(Buffs, TemperatureLossCoolsTheBodyForItsTime) {
  EnemyStage stage(kSquare);
  EnemyController& unit = stage.Stand({0, 2});
  Give<TemperatureLossBuff>(unit, 1.0f, 30.0f);
  stage.Run(1.1);
  EXPECT_LT(dynamic_cast<Biological&>(unit.GetComponent<MaterialContainer>()->Material()).Temperature(), -10);
  // The buff takes itself off once its second is over; the cold it brought remains.
  EXPECT_FALSE(unit.buffController().GetBuff<TemperatureLossBuff>());
}

}  // namespace
}  // namespace game
