/*
 * Gives traps additional powers and checks what they do to prices, damage, the thieves who are hit
 * and the trap itself. Powers sets fixed prices and damage for two levels of one trap. With gives
 * the powers first and then puts the trap, as a trap takes them when it is made, and StruckBy puts
 * a thief on it and waits for one strike to land. Later tests add processors by hand, give a
 * shield to a trap and to a soldier, and draw powers from a small table of their own.
 */
#include <gmock/gmock.h>

#include "config/CfgManager.h"
#include "core/EventIds.h"
#include "enemies/allies/AHumanoidTrapController.h"
#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/DeathExplodeBuff.h"
#include "enemies/buffs/TemperatureLossBuff.h"
#include "level/LevelLogic.h"
#include "savedata/AdditionalConfigManager.h"
#include "savedata/GameDataTool.h"
#include "tests/traps/TrapStage.h"
#include "tests/traps/powers/PowerRows.h"
#include "traps/building/Humanoid.h"
#include "traps/powers/IAdditionalPower.h"
#include "traps/powers/LightningAttackProcessor.h"

namespace game {
namespace {

using Method = AdditionalConfigManager::AdditionalPowerDrawMethod;

struct Powers : testing::Test {
  static constexpr int kID = TrapStage::kSpike;
  TrapStage stage{{"S.....C"}};
  TrapManager& traps = stage.Traps();

  // Tests count with these, however the traps are balanced.
  Powers() {
    // The upgrade has the id plus 100. With prices of 50 and 100, an upgrade without discounts
    // costs 50.
    for (int level = 0; level < 2; ++level) {
      TrapinfoConfigBase& values = stage.Values(kID + 100 * level);
      values.Price = level == 0 ? 50 : 100;
      values.Damage = level == 0 ? 32 : 58;
    }
  }
  TrapBase& With(const std::vector<int>& powers) {
    stage.GivePowers(kID, powers);
    return stage.Put(kID, {0, 2});
  }
  // The strike begins when NextAttack returns, and 0.2 s more let it land. The thief stays on the
  // trap afterwards, so later strikes can hit him too.
  EnemyController& StruckBy(TrapBase& trap) {
    EnemyController& thief = stage.Dummy({0, 2});
    stage.NextAttack(trap);
    stage.Run(0.2);
    return thief;
  }
};

TEST_F(Powers, AllHaveTheirClassAndTheValuesOfTheirDescription) {
  for (const AdditionalPowerInfo& row : CfgManager::GetTable<AdditionalPowerInfoTable>()) {
    const auto config = AdditionalConfigManager::Instance().GetConfig(row.ID);
    // Each row has to name a processor that can be made and that accepts its config. Names used in
    // the description must have a value, or the text would have a gap.
    const auto power = IAdditionalPower::Make(row.Processor);
    EXPECT_TRUE(power && power->Init(config)) << row.Note;
    for (const std::string& name : row.DescriptionParam) EXPECT_NE(config->GetProperty(name), "") << name;
  }
  EXPECT_EQ(AdditionalConfigManager::Instance().GetConfig(kLucky)->GetProperty("DamageRate"), "250");
}

// Power 200 has no row, so it is logged and the other two still work. The 81 fits two factors of
// 0.9 multiplied, where adding the losses would give 80. The discount belongs to the first level's
// id alone, but also counts for the upgrade from it: 50 * 0.75 = 37.5, rounded to 38.
TEST_F(Powers, FactorsMultiplyAndAnUnknownPowerIsLeftOut) {
  TrapBase& trap = With({kSwift, 200, kBargain});
  EXPECT_TRUE(stage.Logged("power 200"));
  EXPECT_FLOAT_EQ(trap.GetFinalDamage(100), 81);
  EXPECT_EQ(traps.GetPriceFactor(kID), 0.75f);
  EXPECT_EQ(traps.GetPriceFactor(kID + 100), 1);
  EXPECT_EQ(traps.GetTrapUpgradePrice(trap), 38);
  // A global bonus of 1 doubles what the trap's own factors have left: 81 * 2 = 162.
  traps.GlobalDamageBuff.Set(1, -1, "Card");
  EXPECT_FLOAT_EQ(trap.GetFinalDamage(100), 162);
}

TEST_F(Powers, DiscountsHoldForTheFirstOneOrWhileCandyIsShort) {
  int candy = 4;
  // The listener reads candy by reference, so a later change counts the next time a price is
  // asked. With 4 the second discount is off, with 3 it is on.
  EventManager::Instance().AddEventListener(LevelLogicEvent_::GetValue_int, [&](int) { return candy; });
  stage.GivePowers(kID, {kHalfPrice, kRushHour});
  // Half of 50. Once a trap has been placed the factor is back at 1.
  EXPECT_EQ(traps.GetTrapPrice(kID), 25);
  stage.Put(kID, {0, 2});
  EXPECT_EQ(traps.GetPriceFactor(kID), 1);
  candy = 3;
  EXPECT_FLOAT_EQ(traps.GetPriceFactor(kID), 0.6f);
  constexpr int kHammer = 10;
  stage.Values(kHammer).Price = 90;
  stage.GivePowers(kHammer, {kRushHour});
  EXPECT_EQ(traps.GetTrapPrice(kHammer), 54);
}

// One is placed and one more is allowed. The upgrade costs the full 100 - 50 = 50, as the free
// price covers only the placing.
TEST_F(Powers, AFreeTrapIsLimitedAndItsUpgradeIsNotFree) {
  TrapBase& trap = With({kFree});
  EXPECT_EQ(traps.GetTrapPrice(kID), 0);
  EXPECT_EQ(traps.GetTrapRemainder(kID), 1);
  EXPECT_EQ(traps.GetTrapUpgradePrice(trap), 50);
}

// Also when it is sold with its wall or after the level, and when it stands there anew in a level that goes
// on.
TEST_F(Powers, ATrapPaysBackNoMoreThanItsShareOfADiscountedPrice) {
  for (const int power : {kFree, kHalfPrice}) {
    SCOPED_TRACE(power);
    // Takes away the power of the pass before, which would otherwise add to this one.
    GameDataTool::RemoveTrapAdditionalPower(kID);
    stage.GivePowers(kID, {power});
    const int price = traps.GetTrapPrice(kID);
    TrapBase& trap = stage.Put(kID, {0, 2});
    const int upgradePrice = traps.GetTrapUpgradePrice(trap);
    // The share is reckoned from what was really paid: for the free trap that is 0 + 50. A single
    // sale rounds it up and a bulk sale rounds it down.
    const float share = TrapManager::TrapSell() * static_cast<float>(price + upgradePrice);
    stage.Level().SetCoins(upgradePrice);
    TrapBase& upgraded = *trap.Upgrade(upgradePrice);
    EXPECT_EQ(traps.GetTrapSellPrice(upgraded), std::ceil(share));
    EXPECT_EQ(traps.BulkPrice(upgraded), std::floor(share));
    upgraded.Sell(0);

    stage.GivePowers(kID, {power});
    // Put down as an upgraded trap at once, with no payment before it. It must bring the same as
    // the one that was bought and upgraded, not the share of its full price.
    TrapBase& asItStood = stage.Put(kID + 100, {0, 2});
    EXPECT_EQ(traps.GetTrapSellPrice(asItStood), std::ceil(share));
    asItStood.Sell(0);
  }
}

TEST_F(Powers, LuckDecidesACriticalHit) {
  TrapBase& trap = With({kLucky, kAgain});
  EXPECT_EQ(trap.AttackTimes, 2);
  // A roll of 0.79 misses and 0.81 hits, so high rolls win. The hit counts 250 percent: 10 becomes
  // 25.
  for (const auto& [luck, damage] : {std::pair(0.79, 10), {0.81, 25}}) {
    Random::Replace([luck] { return luck; });
    EXPECT_EQ(trap.GetFinalDamage(10), damage);
  }
}

TEST_F(Powers, WhatAHitLeavesBehindOutlastsAnUpgrade) {
  // Upgraded before its first strike, so all three effects come from powers that the new trap has
  // taken over.
  EnemyController& thief = StruckBy(*With({kLight, kCurse, kFrosty}).Upgrade(0));
  EXPECT_FLOAT_EQ(thief.Info().Mass(), 1.3f);
  EXPECT_TRUE(thief.buffController().GetBuff<DeathExplodeBuff>());
  EXPECT_TRUE(thief.buffController().GetBuff<TemperatureLossBuff>());
}

TEST_F(Powers, StickySlowsWhomItHitsForAWhile) {
  TrapBase& trap = With({kSticky});
  EnemyController& thief = stage.Thief({0, 1}, {0, 6});
  const auto wayInASecond = [&] {
    const float start = TrapStage::PlaceOf(thief).x;
    stage.Run(1);
    return TrapStage::PlaceOf(thief).x - start;
  };
  ASSERT_TRUE(stage.RunUntil([&] { return TrapStage::Lost(thief) > 0; }));
  // Sold so that no second strike renews the slowing.
  trap.Sell(0);
  stage.Run(0.7);  // until he has landed
  // Measured before the free walk below, and compared as a ratio so that his own speed doesn't
  // matter. The slowing has to last until about 1.7 s after the hit and be over at about 2.2 s.
  const float slowed = wayInASecond();
  stage.Run(0.5);
  EXPECT_NEAR(slowed / wayInASecond(), 0.7f, 0.05f);
}

TEST_F(Powers, InfernoHurtsInATrapThatOnlyHolds) {
  constexpr int kNet = 17;
  stage.GivePowers(kNet, {kInferno});
  stage.Put(kNet, {0, 2});
  EnemyController& thief = stage.Dummy({0, 2});
  ASSERT_TRUE(stage.RunUntil([&] { return TrapStage::Lost(thief) > 0; }, 2));
  stage.Run(1);
  // The net does no damage itself, so the whole loss is from the power: one second's worth,
  // counted from the first loss.
  EXPECT_NEAR(TrapStage::Lost(thief), traps.GetAdditionalCommonValue_float("hellSecondDamage", 0), 3);
}

TEST_F(Powers, LightningComesWithEverySecondStrikeAndReachesTheNext) {
  TrapBase& trap = With({});
  // The 2 makes it come with every second strike and the 10 is what it takes. The thief in the
  // next cell isn't hit by the trap, so he loses nothing at first and exactly 10 after the second
  // strike.
  trap.AddProcessor<LightningAttackProcessor>()->SetData(2, 3, 10, 1.5f);
  EnemyController& aside = stage.Dummy({0, 3});
  StruckBy(trap);
  EXPECT_EQ(TrapStage::Lost(aside), 0);
  stage.NextAttack(trap);
  stage.Run(0.5);
  EXPECT_EQ(TrapStage::Lost(aside), 10);
}

TEST_F(Powers, AShieldGoesToTheSoldier) {
  constexpr int kKnight = 36;
  stage.GivePowers(kKnight, {kUnbreakable});
  auto& trap = *stage.Put(kKnight, {0, 2}).As<Humanoid>();
  // The soldier appears some time after the trap, so he has to be awaited before he can be hit.
  // His shield takes the first hit and is over when the second comes 4 s later.
  ASSERT_TRUE(stage.RunUntil([&] { return trap.Unit(); }, 1));
  stage.Run(0.1);
  trap.Unit()->GetDamage(10, nullptr);
  EXPECT_EQ(TrapStage::Lost(*trap.Unit()), 0);
  stage.Run(4);
  trap.Unit()->GetDamage(10, nullptr);
  EXPECT_EQ(TrapStage::Lost(*trap.Unit()), 10);
}

// A thief has 10000 health, so ordinary strikes of 32 can't kill him within this test, and a death
// means a knock-out. The second thief is struck all along, but lives through 55 s and is dead
// after 61, which puts the wait of the kind near 60 s.
TEST_F(Powers, AKnockOutMakesAllOfTheKindWaitAndPaysTheBounty) {
  TrapBase& trap = With({kKnockOut, kBounty});
  EXPECT_TRUE(StruckBy(trap).IsDead());
  EXPECT_EQ(stage.Coins(), 8 + 4);
  EnemyController& second = StruckBy(trap);
  stage.Run(55);
  EXPECT_FALSE(second.IsDead());
  stage.Run(6);
  EXPECT_TRUE(second.IsDead());
}

TEST_F(Powers, AnElementComesOnlyWithTheStrikeAndWearsOff) {
  TrapBase& trap = With({kFiery});
  // Starts the wait afresh, so the thief stands on the trap for a second without being struck and
  // must not burn yet.
  trap.restartCooling();
  EnemyController& thief = stage.Dummy({0, 2});
  stage.Run(1);
  EXPECT_FALSE(thief.IfBeInBurning());
  stage.NextAttack(trap);
  stage.Run(0.2);
  EXPECT_TRUE(thief.IfBeInBurning());
  trap.Sell(0);
  stage.Run(2.2);
  EXPECT_FALSE(thief.IfBeInBurning());
  // The strike takes 32 and the fire 15 a second for at most 2.2 s, about 65 in all. The trap is
  // sold first, so it can't light him again.
  EXPECT_NEAR(TrapStage::Lost(thief), 32 + 15 * 2.2f, 4);
}

TEST_F(Powers, AShieldTakesHitsForAWhileAndThenHasToRest) {
  // Lets damage come off the health directly, so that a lost hit shows in currentHP.
  struct Fragile : TrapBase {
    void onGetDamage(float damage) override { currentHP -= damage; }
  };
  TrapBase& model = With({kUnbreakable});
  SceneObject& object = SceneObject::Create("Fragile");
  const Ref<TrapBase> trap = &object.Add<Fragile>();
  trap->Info = model.Info;
  trap->currentHP = 30;
  trap->canGetDamage = true;
  trap->UseNoHurtPower();
  // The hits fall at 0, 2.9, 3.2, 12.7 and 13.2 s. The shield takes the first two, is over at 3.2,
  // still rests at 12.7 and takes the hit at 13.2 again. That fits 3 s of shield and 10 s of rest.
  for (const auto& [seconds, health] : {std::pair(0.0, 30), {2.9, 30}, {0.3, 20}, {9.5, 10}, {0.5, 10}}) {
    stage.Run(seconds);
    trap->GetDamage(10);
    EXPECT_EQ(trap->currentHP, health) << seconds;
  }
  stage.Run(3.1);
  EXPECT_EQ(trap->GetTransform().Position(), Vec3());  // it has shaken, and is back
  trap->GetDamage(10);
  EXPECT_TRUE(trap->IsDestroy());
}

TEST_F(Powers, AProcessorHearsOnlyOfWhatItWantsUntilItIsRemoved) {
  // Registers for attacks alone, so a call about an enemy fails the test. count has to be set
  // before the first strike, as Execute writes through it.
  struct Counter : ATrapProcessorBase {
    Counter() : ATrapProcessorBase(TrapBehaviorType::Attack) {}
    void Execute(TrapBase&) override { ++*count; }
    void ExecuteToEnemy(TrapBase&, EnemyController&) override { ADD_FAILURE(); }
    int* count = nullptr;
  };
  TrapBase& trap = With({kLight});
  int attacks = 0;
  trap.AddProcessor<Counter>()->count = &attacks;
  // A second processor of the same class is refused with null.
  EXPECT_FALSE(trap.AddProcessor<Counter>());
  StruckBy(trap).Kill(false);
  trap.RemoveProcessor<Counter>();
  // The counter is gone and stays at 1, while the trap's own power still works on the second
  // thief.
  EXPECT_GT(StruckBy(trap).Info().Mass(), 1);
  EXPECT_EQ(attacks, 1);
}

TEST_F(Powers, DrawsMindMasksGroupsAndTheEpicGuarantee) {
  const auto row = [](int id, int quality, int group, std::vector<int> mask = {}, bool isInverse = false) {
    return AdditionalPowerInfo{.ID = id,
                               .Weight = 100,
                               .Quality = quality,
                               .TrapMask = mask,
                               .InverseMask = isInverse,
                               .OnlyID = group};
  };
  // A mask names the traps that may not have a power, and an inverse one those that alone may:
  // trap 1 can get 4 but not 5, and trap 5 the other way round. Row 6, with group 0, isn't drawn.
  CfgManager::Instance().Store<AdditionalPowerInfoTable>({row(1, 1, 1), row(2, 1, 1), row(3, 1, 2),
                                                          row(4, 1, 3, {5}), row(5, 2, 4, {5, 7}, true),
                                                          row(6, 1, 0)});
  auto& lab = AdditionalConfigManager::Instance();
  using testing::UnorderedElementsAre;
  EXPECT_THAT(lab.DrawPowers(1, 4, Method::Normal), UnorderedElementsAre(1, 2, 3, 4));
  EXPECT_THAT(lab.DrawPowers(5, 4, Method::Normal), UnorderedElementsAre(1, 2, 3, 5));
  // Four rows fit trap 1. Asked for five, it gives none at all rather than fewer.
  EXPECT_THAT(lab.DrawPowers(1, 5, Method::Normal), testing::IsEmpty());

  // Every roll is now 0, so the results are fixed and their order can be checked.
  Random::Replace([] { return 0.0; });
  EXPECT_THAT(lab.DrawPowersSpecial(5, 2, Method::LowReset), testing::ElementsAre(1, 3));
  EXPECT_THAT(lab.DrawPowersSpecial(5, 2, Method::HightReset), testing::ElementsAre(5, 3));
  // Trap 1 now has power 2, which rules out 1 as well, since both are of group 1. That leaves 3
  // and 4.
  GameDataTool::SetTrapAdditionalPower(1, 2);
  EXPECT_THAT(lab.DrawPowers(1, 2, Method::Normal), testing::ElementsAre(3, 4));
}

}  // namespace
}  // namespace game
