/*
 * Tries the thieves' skills one after the other in small worlds of their own. A test usually
 * builds a CasterStage, adjusts configurations, puts traps, dummies or ice in place, makes the
 * caster and then waits with Begins, Releases or RunUntil before it compares health, cells, coins
 * or counts. Changes to a configuration have to come before Caster, since the unit takes its
 * skills from there. Times are simulated seconds, and as Caster sets a limit of one, a skill is
 * counted once at most.
 */
#include "core/UIViewName.h"
#include "core/events/EnvironmentEvent.h"
#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/ShieldBuff.h"
#include "enemies/buffs/WhipBuff.h"
#include "enemies/skills/EnemySkillManager.h"
#include "enemies/skills/SkillTools.h"
#include "enemies/skills/helping/StageLights.h"
#include "enemies/skills/ice/FallIceWall.h"
#include "enemies/skills/items/BuffCoin.h"
#include "enemies/skills/items/BuffItem.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/scene/Layers.h"
#include "levelmap/tiles/PortalWall.h"
#include "tests/enemies/skills/SkillStage.h"
#include "tests/ui/ViewStage.h"
#include "traps/building/MachineIceWall.h"
#include "traps/tiles/IceWall.h"

namespace game {

namespace {

// A single row leaves no way round an obstacle; the square does.
const std::vector<std::string> kStreet{"S..........C"};
const std::vector<std::string> kSquare{"............", "............", "S..........C", "............",
                                       "............"};
// Cells are {row, column}; these are the places of the C in the two maps and have to move with it.
constexpr Int2 kStreetEnd{0, 11}, kSquareEnd{2, 11};

// Something to hit that is neither trap nor thief. The setters do nothing, so its health changes
// by damage alone, and a hit returns true once nothing is left.
struct Crate : Component, IDamageable {
  float MaxHP() const override { return 100; }
  void SetMaxHP(float) override {}
  float CurrHP() const override { return health; }
  void SetCurrHP(float) override {}
  bool GetDamage(float damage, IAttacker*) override { return (health -= damage) <= 0; }
  float health = 100;
};

// The summoned ones need somewhere to go.
void NameEnds(CasterStage& stage) {
  // Cells of kSquare, so this goes only with that map.
  stage.Terrain().BornPoints = {{2, 0}};
  stage.Terrain().EndPoints = {kSquareEnd};
}

}  // namespace

// Against traps

TEST(Skills, AttackHitsWhatStandsInTheWay) {
  CasterStage stage(kStreet);
  SceneObject& object = SceneObject::Create("Crate");
  object.SetLayer(Layers::Find("Prop"));
  object.GetTransform().SetPosition(stage.Place({0, 3}) + Vec3(0, 0.5f, 0));
  object.Add<BoxCollider>();
  const Crate& crate = object.Add<Crate>();
  stage.Caster({kAttack}, {0, 0}, kStreetEnd);
  ASSERT_TRUE(stage.Releases(kAttack));
  // Exactly one blow of 10 has landed.
  EXPECT_EQ(crate.health, 90);
}

TEST(Skills, ABlowIsForWhatHoldsOrBarsAThiefAndForNothingElse) {
  enum { kBirdcage = 18, kPopUpWall = 23, kCushionWall = 38 };
  struct Case {
    int trap;
    std::vector<std::string> map;
    bool isStruck;
  };
  const std::vector<std::string> wide{"S..........C", "............"};
  // The cushion wall bars the one-row street but can be passed on the wide map, the birdcage holds
  // him, and the pop-up wall doesn't stand up during the test.
  for (const auto& [trap, map, isStruck] : {Case{kCushionWall, kStreet, true},
                                            {kCushionWall, wide, false},
                                            {kBirdcage, kStreet, true},
                                            {kPopUpWall, kStreet, false}}) {
    CasterStage stage(map);
    stage.Values(kPopUpWall).DelayTime = 100;  // it lies flat
    stage.Put(trap, {0, 3});
    const EnemyController& thief = stage.Caster({kAttack}, {0, 0}, kStreetEnd);
    EXPECT_EQ(stage.Begins(kAttack, 12), isStruck) << trap;
    EXPECT_EQ(thief.IsLocked(), trap == kBirdcage) << "he walks in before he strikes";
  }
}

// Each frost breaks off what he does, and he begins it anew.
TEST(Skills, WhoIsHeldAgainAndAgainGetsOnAllTheSame) {
  constexpr int kChillBox = 5;
  for (const int skill : {kFreezeTraps, kFourPower, kGodSummon, kSummonDragon, kSpotlight, kThrowCoin}) {
    CasterStage stage(kSquare);
    NameEnds(stage);
    // Five boxes in a row along his way, so he is caught again soon after he gets free.
    for (int column = 1; column < 6; ++column) stage.Put(kChillBox, {2, column}, stage.kLeft);
    stage.Stand({0, 0});  // some skills want company
    const EnemyController& thief = stage.Caster({skill}, {2, 1}, kSquareEnd);
    // An interrupted run doesn't use up the limit of one, so he could begin for ever; what counts
    // is that he gets past the boxes.
    EXPECT_TRUE(stage.RunUntil([&] { return stage.CellOf(thief).y > 7; }, 100)) << skill;
  }
}

TEST(Skills, NeitherADashNorALeapLeadsOutOfACage) {
  for (const int skill : {kBullDash, kSuperJump}) {
    CasterStage stage(kSquare);
    EnemyController& unit = stage.Caster({skill}, {2, 2}, kSquareEnd);
    // He is held before the skill begins. It must still run to its end, only without carrying him
    // to another cell.
    unit.Locked(-1, nullptr);
    ASSERT_TRUE(stage.Releases(skill));
    EXPECT_EQ(stage.CellOf(unit), (Int2{2, 2}));
  }
}

TEST(Skills, ABullyFightsASoldierAgainAndAgain) {
  CasterStage stage(kStreet);
  stage.Caster({kAttackSoldier}, {0, 0}, kStreetEnd);
  EnemyController& soldier = stage.Stand({0, 2}, 52);
  // Without his own behaviour the soldier is a mere target, and the 80 he loses show more than a
  // single exchange.
  soldier.SetEnabled(false);  // he doesn't hit back
  ASSERT_TRUE(stage.Begins(kAttackSoldier));
  stage.Run(3);
  EXPECT_EQ(TrapStage::Lost(soldier), 80);
  // The bully loses his opponent in the middle of the skill and has to finish it instead of
  // waiting for him.
  Destroy(&soldier.Owner());
  EXPECT_TRUE(stage.Releases(kAttackSoldier, 3));
}

TEST(Skills, ABullyPassesASoldierWhoFloatsOutOfHisReach) {
  CasterStage stage({"S....C", "~~~~~~"});
  stage.Stand({1, 2}, 52);
  // Gives the soldier time to be afloat before the bully comes by.
  stage.Run(2);
  stage.Caster({kAttackSoldier}, {0, 0}, {0, 5});
  EXPECT_TRUE(stage.RunUntil([&] { return stage.candyLost == 1; }, 20));
}

TEST(Skills, DestroyBeginsBesideATrapAndHurtsEverybodyNear) {
  CasterStage stage(kSquare);
  stage.Put(TrapStage::kSpike, {1, 4});
  EnemyController& unit = stage.Caster({kDestroy}, {2, 0}, kSquareEnd);
  ASSERT_TRUE(stage.Releases(kDestroy));
  // Cell {2, 3} touches the trap's cell {1, 4} only at a corner, which is near enough to begin.
  EXPECT_EQ(stage.CellOf(unit), (Int2{2, 3}));
  // The blast doesn't spare its owner, and his speed is back to normal afterwards.
  EXPECT_EQ(TrapStage::Lost(unit), 40);
  EXPECT_EQ(unit.SpeedFactor(), 1);
}

TEST(Skills, WhatCanBeBrokenIsHurtOnceByEachBlow) {
  constexpr int kBirdcage = 18, kCushionWall = 38;
  for (const int kind : {kBirdcage, kCushionWall})
    for (const auto& [skill, damage] : {std::pair{kDestroy, "Damage"}, {kBullDash, "TrapDamage"}}) {
      CasterStage stage(kSquare);
      // Equal bounds make the dash exactly 4 long, enough to reach the trap two cells ahead.
      CasterStage::Set(kBullDash, "DashDistanceRange", Vec2{4, 4});
      const TrapBase& trap = stage.Put(kind, {2, 3});
      const float before = trap.currentHP;
      stage.Caster({skill}, {2, 1}, kSquareEnd);
      ASSERT_TRUE(stage.Releases(skill));
      // The loss equals the configured damage; a trap struck twice by one blow would show double.
      EXPECT_EQ(before - trap.currentHP, *CasterStage::ConfigOf(skill).FindField<float>(damage))
          << kind << " " << skill;
    }
}

TEST(Skills, AnEatenTrapIsPaidBackWhenItsEaterGoes) {
  CasterStage stage(kStreet);
  const Ref<TrapBase> trap = &stage.Put(TrapStage::kSpike, {0, 3});
  // Read while the trap still stands.
  const int price = trap->GetFinalPrice();
  EnemyController& unit = stage.Caster({kEatTrap}, {0, 0}, kStreetEnd);
  ASSERT_TRUE(stage.Releases(kEatTrap));
  EXPECT_TRUE(trap->IsDestroy());
  EXPECT_TRUE(ViewStage::FindOpen(UIViewName::TipsMessageView)) << "the player is told";
  // Counted after the meal and before the death, so the difference is the refund alone.
  const int coins = stage.Coins();
  unit.Kill(false);
  stage.Run(2);
  EXPECT_EQ(stage.Coins() - coins, price);
}

TEST(Skills, AllTrapsFreezeForAWhile) {
  CasterStage stage(kSquare);
  // Placed at the far end of the map to show that distance doesn't matter.
  TrapBase& trap = stage.Put(TrapStage::kSpike, {0, 10});
  stage.Caster({kFreezeTraps}, {2, 0}, kSquareEnd);
  EXPECT_TRUE(stage.RunUntil([&] { return trap.IsFrozen(); }));
  EXPECT_TRUE(stage.RunUntil([&] { return !trap.IsFrozen(); }, 3.2));
}

TEST(Skills, AnImmuneThiefIsNoTargetOfTheListedTraps) {
  CasterStage stage(kStreet);
  EnemyController& unit = stage.Caster({kImmune}, {0, 0}, kStreetEnd);
  // The skill isn't awaited: the immunity must hold as soon as the unit is there.
  EXPECT_FALSE(unit.IsTarget(101, true));
  EXPECT_TRUE(unit.IsTarget(9, true));
}

TEST(Skills, ASwallowedBulletIsGoneAndItsEaterGrows) {
  CasterStage stage({"#S.....#"});
  // Shoots along the row at the eater; his unharmed health shows that the bullet was taken before
  // it struck.
  stage.Put(9, {0, 7}, TrapStage::kLeft);
  EnemyController& unit = stage.Caster({kSwallow}, {0, 1}, {0, 6});
  ASSERT_TRUE(stage.Releases(kSwallow));
  stage.Run(0.1);
  EXPECT_FLOAT_EQ(unit.BodySize(), 1.2f);
  EXPECT_EQ(TrapStage::Lost(unit), 0);
}

TEST(Skills, ThoseWithoutAScriptEndAsTheyBegin) {
  for (const int id : {kShoot, kEatEnemy, kSand, kJumpDash}) {
    CasterStage stage(kSquare);
    stage.Put(TrapStage::kSpike, {1, 1});
    stage.Dummy({3, 0});
    // Half of his 150 health, a trap and a companion, so that none of these skills lacks an
    // occasion.
    stage.Caster({id}, {2, 0}, kSquareEnd).SetCurrHP(75);
    // They end in the same step in which they begin. Waiting never catches them at work, yet the
    // run is counted.
    EXPECT_FALSE(stage.Begins(id, 0.5)) << id;
    EXPECT_EQ(stage.SkillOf(id).Times(), 1) << id;
  }
}

// On other thieves

TEST(Skills, TheWhipHurriesTheNearestAhead) {
  CasterStage stage(kStreet);
  EnemyController &near = stage.Dummy({0, 1}), &far = stage.Dummy({0, 2});
  stage.Caster({kWhip}, {0, 0}, kStreetEnd);
  ASSERT_TRUE(stage.Releases(kWhip));
  EXPECT_TRUE(near.buffController().GetBuff<WhipBuff>());
  // Two cells ahead and on the same line, but only the nearest is whipped.
  EXPECT_FALSE(far.buffController().GetBuff<WhipBuff>());
}

TEST(Skills, HealingStopsAtFullHealthAndAMutationDoesNot) {
  CasterStage stage(kSquare);
  EnemyController &near = stage.Dummy({1, 0}, 100), &far = stage.Dummy({0, 6}, 100);
  near.SetCurrHP(80);
  far.SetCurrHP(80);
  EnemyController& unit = stage.Caster({kRecovery, kMutation}, {2, 0}, kSquareEnd);
  unit.Info().Type = EnemyType::Elite;
  ASSERT_TRUE(stage.Releases(kMutation));
  // Her maximum was 100, where recovery stops; the mutation lifts her beyond it. The far one at
  // {0, 6} is reached by neither skill.
  EXPECT_EQ(near.CurrHP(), 150);
  EXPECT_EQ(near.BodySize(), 1.5f);
  EXPECT_EQ(far.CurrHP(), 80);
}

TEST(Skills, ThePunchEatsTheNearAndTossesTheFar) {
  CasterStage stage(kSquare);
  const Ref<EnemyController> near = &stage.Dummy({3, 3}, 100), far = &stage.Dummy({0, 3}, 100);
  EnemyController& unit = stage.Caster({kAngryPunch}, {2, 3}, kSquareEnd);
  // Moves the near one closer to the puncher, while the far one stays two rows away.
  near->GetTransform().Translate({0, 0, 0.3f}, false);
  EXPECT_TRUE(stage.RunUntil([&] { return stage.PlaceOf(*far).y > 0.1f; }, 2));
  stage.Run(2);
  EXPECT_FALSE(near);
  // Eating lifts him from 150 to 200. The victim brings the player no coins but leaves a buff
  // coin.
  EXPECT_EQ(unit.CurrHP(), 200);
  EXPECT_EQ(stage.Coins(), 0);
  EXPECT_TRUE(FindComponent<BuffCoin>());
}

TEST(Skills, EachOfTheFourPowersDoesItsOwn) {
  for (const int power : {0, 1, 2, 3}) {
    SCOPED_TRACE(power);
    CasterStage stage(kSquare);
    EnemyController& other = stage.Dummy({1, 0});
    EnemyController& unit = stage.Caster({kFourPower}, {2, 0}, kSquareEnd);
    // Room in both directions: from 500 one power heals to 700 and another costs 300.
    unit.ModifyMaxHealth(1000);
    unit.SetCurrHP(500);
    // The fourth power switches on a child of this name, which is why the test hangs one on the
    // unit, hidden at first.
    SceneObject& costume = SceneObject::Create("model_role_elite_03_state37", &unit.GetTransform());
    costume.SetActive(false);
    // A constant in place of chance: 0.1, 0.35, 0.6 and 0.85 fall into the four quarters and pick
    // one power each. It is taken back right after the release.
    Random::Replace([power] { return 0.1 + power * 0.25; });
    ASSERT_TRUE(stage.Releases(kFourPower));
    Random::Replace(nullptr);
    EXPECT_FLOAT_EQ(unit.SpeedFactor(), power == 0 ? 1.2f : 1);
    EXPECT_EQ(unit.CurrHP(), power == 1 ? 700 : power == 2 ? 200 : 500);
    EXPECT_EQ(TrapStage::Lost(other), power == 2 ? 300 : 0);
    EXPECT_EQ(costume.IsActive(), power == 3);
  }
}

TEST(Skills, TheSpotlightStrengthensOnceAndGivesTheLampsBackWhenItsOwnerDies) {
  CasterStage stage(kSquare);
  // The show stands before the skill begins, and its lamp is read beforehand to know what must
  // come back.
  SceneObject& disco = Assets::Load<ObjectTemplate>("Shows/Disco")->Copy();
  const SpotLight& lamp = *disco.GetInChildren<SpotLight>();
  const float dim = lamp.intensity;
  EnemyController& other = stage.Dummy({0, 8}, 100);
  EnemyController& unit = stage.Caster({kSpotlight}, {2, 0}, kSquareEnd);
  ASSERT_TRUE(stage.Begins(kSpotlight));
  stage.Run(2.4);
  EXPECT_EQ(lamp.intensity, 4);
  EXPECT_FLOAT_EQ(other.CurrHP(), 180);
  EXPECT_FLOAT_EQ(other.BodySize(), 1.4f);
  // Dies while the lamps are still changed. Their intensity and their own control have to return
  // without him.
  unit.GetDamage(1000, nullptr);
  stage.Run(3);
  EXPECT_FLOAT_EQ(lamp.intensity, dim);
  EXPECT_TRUE(disco.GetInChildren<StageLights>()->IsEnabled());
}

// Moving

TEST(Skills, TheBullChargesThroughAThiefAndIsItselfAgainAfterwards) {
  CasterStage stage(kSquare);
  CasterStage::Set(kBullDash, "DashDistanceRange", Vec2{4, 4});
  EnemyController& other = stage.Dummy({2, 3});
  EnemyController& unit = stage.Caster({kBullDash}, {2, 0}, kSquareEnd);
  ASSERT_TRUE(stage.Begins(kBullDash));
  // Taken when the dash begins, because he may have walked before.
  const float start = stage.PlaceOf(unit).x;
  ASSERT_TRUE(stage.Releases(kBullDash));
  EXPECT_NEAR(stage.PlaceOf(unit).x - start, 4, 0.3);
  // He passes right through the other and hurts him once. The toughness and collision priority
  // below must be back to their usual values.
  EXPECT_EQ(TrapStage::Lost(other), 30);
  EXPECT_FLOAT_EQ(unit.Info().Toughness, 1);
  EXPECT_EQ(unit.CollisionPriority, 0);
}

TEST(Skills, TheBullBouncesOffIceUntilItBreaks) {
  CasterStage stage({"S..I.......C", "XX.........."});
  // Given as a float because Set looks the field up by its exact type.
  CasterStage::Set(kBullDash, "DamageableDamage", 120.0f);
  const Ref<IceWall> wall = &stage.Upper<IceWall>({0, 3});
  stage.Caster({kBullDash}, {0, 0}, kStreetEnd);
  ASSERT_TRUE(stage.Releases(kBullDash));
  EXPECT_FALSE(wall);
}

TEST(Skills, ALeapEndsInASprayOfLittleOnes) {
  CasterStage stage(kSquare);
  CasterStage::Set(kSpray, "SummonCount", 3);
  EnemyController& unit = stage.Caster({kSuperJump, kSpray}, {2, 3}, kSquareEnd);
  const Vec3 start = stage.PlaceOf(unit);
  EXPECT_TRUE(stage.RunUntil([&] { return stage.PlaceOf(unit).y > 0.6f; }, 1));
  ASSERT_TRUE(stage.Releases(kSuperJump));
  stage.Run(0.06);
  // The leap covers the square root of 1.5, about 1.22 cells.
  EXPECT_NEAR(stage.PlaceOf(unit).x - start.x, std::sqrt(1.5f), 0.3);
  stage.Run(1);
  EXPECT_NEAR(stage.PlaceOf(unit).y, 0, 0.01);
  // The spray follows the landing and brings three of kind 51; with the leaper himself four reach
  // the candy.
  EXPECT_EQ(CasterStage::CountOf(51), 3);
  EXPECT_TRUE(stage.RunUntil([&] { return stage.candyLost == 4; }, 30));
}

TEST(Skills, ATornadoBlowsOthersAheadAndEnds) {
  CasterStage stage(kSquare);
  EnemyController& other = stage.Dummy({2, 3});
  stage.Caster({kTornado}, {2, 0}, kSquareEnd);
  ASSERT_TRUE(stage.Releases(kTornado));
  stage.Run(1);
  EXPECT_GT(stage.CellOf(other).y, 3);
  // The tornado itself must be gone, not just its push.
  EXPECT_EQ(EnemySkillManager::Instance().Leftovers().ChildCount(), 0);
}

TEST(Skills, TheDoorkeeperShutsAPortalForGood) {
  CasterStage stage({"S...P", "X....", "Q...C"});
  stage.Caster({kShutPortal}, {0, 0}, {2, 4});
  EXPECT_TRUE(stage.RunUntil([&] { return stage.enemyCount == 0; }));
  EXPECT_FALSE(stage.Upper<PortalWall>({0, 4}).Active());
  // Neither number can be negative, so a sum of 0 means he took no candy and paid no coins: he
  // leaves with the portal.
  EXPECT_EQ(stage.candyLost + stage.Coins(), 0);
}

// Water

TEST(Skills, ASwimmerIsCarriedBackToTheRoadWhereverTheMapLies) {
  const std::vector<std::string> shore{"S....C", "~~~~~~"};
  CasterStage stage(shore);
  // Moves the map off the origin and builds it anew, so that world positions and cell indices no
  // longer agree. Code that mixes them up would lose the swimmer.
  FindObject("Terrain")->GetTransform().SetPosition({-7, 0, 6});
  stage.Build(shore);
  EnemyController& unit = stage.Caster({kSwimmer}, {0, 1}, {0, 5});
  // Pushes him one cell down into the water row.
  unit.Shifted({0, 0, -1}, 1, true, nullptr);
  ASSERT_TRUE(stage.Releases(kSwimmer));
  EXPECT_EQ(TrapStage::Lost(unit), 30);
  EXPECT_TRUE(stage.RunUntil([&] { return stage.candyLost == 1; }, 20));
}

TEST(Skills, FrozenWaterThawsAfterItsMakersDeathButNotOnTheNextMap) {
  for (const bool isCleared : {false, true}) {
    CasterStage stage({"S....C", "~~~~~~"});
    int thaws = 0;
    // Registered before anything freezes, to count each thaw.
    EventManager_::Instance().AddEventListener<EnvironmentEvent::WaterMelt>([&] { ++thaws; });
    stage.Caster({kFreezeWater}, {0, 0}, {0, 5});
    ASSERT_TRUE(stage.RunUntil([&] { return stage.At({1, 3}).IsRoad(); }));
    stage.caster->Kill(false);
    stage.Run(2);
    // The new map comes while the ice still lies on the old one. Its second row is road, and the
    // pending thaw may neither turn it into water nor send the event.
    if (isCleared) stage.Build({"S....C", "......"});
    stage.Run(9);
    EXPECT_EQ(stage.At({1, 3}).IsWater(), !isCleared);
    EXPECT_EQ(thaws, isCleared ? 0 : 1);
  }
}

TEST(Skills, WaterFreezesUnderOneWhoFallsIn) {
  CasterStage stage({"S....C", "~~~~~~"});
  stage.Caster({kSwimmer, kDrownFreeze}, {0, 1}, {0, 5}).Shifted({0, 0, -1}, 1, true, nullptr);
  // He falls in at column 1, yet the ice has to reach column 5, four cells further.
  EXPECT_TRUE(stage.RunUntil([&] { return stage.At({1, 5}).IsRoad(); }, 3));
}

// Ice

TEST(Skills, DiggerBombAndWizardEachBreakAWallOfIce) {
  for (const int id : {kIceDigger, kIceBomb, kIceSummon}) {
    SCOPED_TRACE(id);
    CasterStage stage({"S...I...C", ".XXXXXXX.", "........."});
    // The ice stands on the short way; the third row leaves a longer one, so breaking it is the
    // skill's doing.
    const Ref<IceWall> wall = &stage.Upper<IceWall>({0, 4});
    CasterStage::Set(kIceSummon, "SummonEnemyID", 3);
    stage.Caster({id}, {0, 0}, {0, 8});
    ASSERT_TRUE(stage.RunUntil([&] { return !wall; }, 20));
    EXPECT_TRUE(stage.At({0, 4}).IsRoad());
    stage.Run(2.5);
    // The bomb is spent along with the wall, while the digger and the wizard survive. Only the
    // wizard leaves a thief of kind 3.
    EXPECT_EQ(CasterStage::CountOf(CasterStage::kCaster), id == kIceBomb ? 0 : 1);
    EXPECT_EQ(CasterStage::CountOf(3), id == kIceSummon ? 1 : 0);
  }
}

TEST(Skills, TheWizardsSoulCountsFromWhenHisIceRisesUnlessThatIsBroken) {
  for (const bool isBroken : {false, true}) {
    CasterStage stage({"S...I...C", ".XXXXXXX.", "........."});
    const Ref<IceWall> wall = &stage.Upper<IceWall>({0, 4});
    CasterStage::Set(kIceSummon, "SummonEnemyID", 3);
    stage.Caster({kIceSummon}, {0, 0}, {0, 8});
    // The summoned one is counted while it is still in the ice, so 2 marks the moment between the
    // rising and the coming out.
    ASSERT_TRUE(stage.RunUntil([&] { return stage.enemyCount == 2; }, 15));
    stage.caster->GetDamage(1e6f, nullptr);
    // With the wizard dead, breaking the ice takes the soul with it and the count drops from 1 to
    // 0. Left alone, it comes out within the next 3 s.
    if (isBroken) wall->GetDamage(1e6f, nullptr);
    stage.Run(0.2);
    EXPECT_EQ(stage.enemyCount, isBroken ? 0 : 1);
    stage.Run(3);
    EXPECT_EQ(CasterStage::CountOf(3), isBroken ? 0 : 1);
  }
}

TEST(Skills, FallenIceHoldsWhatItLandsOnUntilItMelts) {
  CasterStage stage(kSquare);
  // Written before the caster is made. The third point, [9, 9], lies outside the 5 by 12 map and
  // mustn't disturb the other two.
  Assets::Write(SkillConfigManager::AddressOf(kIceFall),
                "class: EnemySkill_FallIceWallConfig\nIceWallLifeTime: 4\nFallPointsSet: [{List: [[0, 5], "
                "[4, 5], [9, 9]]}]");
  TrapBase& trap = stage.Put(TrapStage::kSpike, {0, 5});
  EnemyController& other = stage.Dummy({4, 5});
  stage.Caster({kIceFall}, {2, 0}, kSquareEnd);
  ASSERT_TRUE(stage.Releases(kIceFall));
  // The ice has to outlive its maker and still melt in time, releasing the trap and the thief.
  stage.caster->Kill(false);
  stage.Run(0.5);
  EXPECT_TRUE(stage.At({0, 5}).IsWall() && trap.IsFrozen());
  EXPECT_TRUE(stage.At({4, 5}).IsWall() && other.IsLocked());
  stage.Run(3);
  EXPECT_TRUE(stage.At({0, 5}).IsRoad() && !trap.IsFrozen());
  EXPECT_TRUE(stage.At({4, 5}).IsRoad() && !other.IsLocked());
}

TEST(Skills, IceThatClosesTheOnlyWayHoldsThievesUpUntilTheyHaveBrokenIt) {
  constexpr Int2 kCell{0, 5};
  // Functions rather than objects, because each block can only be raised on a stage that exists
  // already.
  const std::function<void(Vec3)> blocks[] = {
      [&](Vec3 place) {
        skill::Drop<FallIceWall>("Enemies/Items/FallIceWall.prefab", place)->Init(kCell, 100, 30, 0, 0);
      },
      [&](Vec3 place) {
        skill::Drop<MachineIceWall>("Traps/Widget/MachineIceWall.prefab", place + Vec3(0, 0.5f, 0))
            ->Init(kCell, 100, 30);
      }};
  for (const auto& raise : blocks) {
    CasterStage stage(kStreet);
    const EnemyController& thief = stage.Spawn({0, 0}, kStreetEnd);
    raise(stage.Place(kCell));
    ASSERT_TRUE(stage.At(kCell).IsWall());
    ASSERT_TRUE(stage.RunUntil([&] { return stage.At(kCell).IsRoad(); }, 20));
    // He broke it from the cell in front and then goes on to the candy.
    EXPECT_EQ(stage.CellOf(thief), (Int2{0, 4}));
    EXPECT_TRUE(stage.RunUntil([&] { return stage.candyLost == 1; }, 20));
  }
}

TEST(Skills, IceBreathSlowsATrapsCoolingAndMelts) {
  const auto pauseBetweenAttacks = [](bool isBreathed) {
    CasterStage stage(kStreet);
    TrapBase& trap = stage.Put(TrapStage::kSpike, {0, 3});
    // Without speed he stays at column 0, so he can't set off the trap himself.
    if (isBreathed) stage.Caster({kIceBreath}, {0, 0}, kStreetEnd).SetSpeedFactor(0);
    stage.Run(2.4);
    stage.Dummy({0, 3});
    // The first attack only marks the start; the pause is what passes until the next one.
    stage.NextAttack(trap);
    const float pause = stage.NextAttack(trap);
    // Long enough for the breath's ice to be gone, in the run without it as well.
    stage.Run(6);
    EXPECT_EQ(EnemySkillManager::Instance().Leftovers().ChildCount(), 0);
    return pause;
  };
  EXPECT_GT(pauseBetweenAttacks(true), pauseBetweenAttacks(false) + 0.3f);
}

// Summoning

TEST(Skills, SummonedThievesComeAndAllFindTheCandy) {
  struct Case {
    // Some skills summon a varying number, hence bounds instead of one count.
    int skill, kind, least, most;
  };
  for (const Case& test : {Case{kTorpedo, 51, 3, 4},
                           {kShootEnemy, 1, 1, 1},
                           {kCrazyShoot, 1, 3, 5},
                           {kSummonDragon, 6, 3, 3},
                           {kGodSummon, 3, 1, 3}}) {
    SCOPED_TRACE(test.skill);
    CasterStage stage(kSquare);
    NameEnds(stage);
    // Fixes the summoned kind, so that it can be counted.
    CasterStage::Set(kGodSummon, "EnemyID", std::vector{3});
    stage.Caster({test.skill}, {2, 2}, kSquareEnd).SetCurrHP(50);
    ASSERT_TRUE(stage.Releases(test.skill));
    stage.Run(0.5);
    // Some may have reached the candy already; they still count as summoned.
    const int count = CasterStage::CountOf(test.kind) + stage.candyLost;
    EXPECT_GE(count, test.least);
    EXPECT_LE(count, test.most);
    EXPECT_TRUE(stage.RunUntil([&] { return stage.enemyCount == 0; }, 40));
    // The summoned ones and the caster each took one, so nobody got stuck or was lost on the way.
    EXPECT_EQ(stage.candyLost, count + 1);
  }
}

TEST(Skills, TheFerrymanSendsTheSoulsItHasGatheredBack) {
  CasterStage stage(kSquare);
  NameEnds(stage);
  EnemyController& unit = stage.Caster({kFerryman}, {2, 3}, kSquareEnd);
  // The third dies seven columns away, too far for his soul to be gathered; only two come back at
  // the end.
  for (const Int2 cell : {Int2{0, 3}, {4, 4}, {0, 10}}) stage.Stand(cell).GetDamage(1000, nullptr);
  stage.Run(1);
  EXPECT_FLOAT_EQ(unit.BodySize(), 1.2f);
  EXPECT_FALSE(stage.SkillOf(kFerryman).isWorking());
  // Gathering alone doesn't start the skill; the low health does. The ferryman himself is gone
  // afterwards.
  unit.SetCurrHP(30);
  stage.Run(4.5);
  EXPECT_EQ(CasterStage::CountOf(CasterStage::kCaster), 0);
  EXPECT_EQ(CasterStage::CountOf(1), 2);
}

TEST(Skills, ClonesSplitUpToTheirLastGeneration) {
  CasterStage stage(kSquare);
  EnemyController& unit = stage.Caster({kClone}, {2, 2}, kSquareEnd);
  stage.Run(6);
  // Clones are of the caster's kind and have his skill too, so the count would go on growing
  // without a last generation.
  EXPECT_EQ(CasterStage::CountOf(CasterStage::kCaster), 3);
  EXPECT_FLOAT_EQ(unit.BodySize(), 0.75f);
}

// Things to pick up

TEST(Skills, AThrownCoinShieldsItsFinder) {
  CasterStage stage(kSquare);
  // Standing still keeps the thrower from collecting his own coins on the way.
  stage.Caster({kThrowCoin}, {2, 3}, kSquareEnd).SetSpeedFactor(0);
  ASSERT_TRUE(stage.Releases(kThrowCoin));
  const std::vector<BuffCoin*> coins = FindComponents<BuffCoin>();
  ASSERT_GE(coins.size(), 2);  // it may catch one itself
  // Placed on the cell of the first coin. The old pointers aren't used after this, since that coin
  // is about to be picked up; the scene is searched again instead.
  EnemyController& finder =
      stage.Dummy(stage.Terrain().Position2GridIndex(coins[0]->GetTransform().Position()));
  stage.Run(1);
  EXPECT_TRUE(finder.buffController().GetBuff<ShieldBuff>());
  EXPECT_EQ(FindComponents<BuffCoin>().size(), coins.size() - 1);
  // The coins nobody finds disappear with time.
  stage.Run(30);
  EXPECT_FALSE(FindComponent<BuffCoin>());
}

TEST(Skills, AVineCoinTakesTheTrapItLandsOn) {
  CasterStage stage(kStreet);
  const Ref<TrapBase> trap = &stage.Put(TrapStage::kSpike, {0, 3});
  // Thrown without any skill, which tests the coin alone; the Ref turns empty once it is used up.
  const Ref<SceneObject> coin = &Assets::Load<ObjectTemplate>("Enemies/Items/VineCoin.prefab")->Copy();
  coin->Get<IThrowable>()->Throw(stage.Place({0, 0}), stage.Place({0, 3}));
  EXPECT_TRUE(stage.RunUntil([&] { return !coin; }));
  EXPECT_TRUE(trap->IsDestroy());
}

TEST(Skills, OnlyABeatenPiggyBankBurstsAndItsOldestCoinsMakeRoom) {
  CasterStage stage(kSquare);
  CasterStage::Set(kPiggyBank, "MaxCoin", 4);
  // One cell from the candy: this one arrives unharmed and must leave no coins.
  stage.Caster({kPiggyBank}, {2, 10}, kSquareEnd);
  ASSERT_TRUE(stage.RunUntil([&] { return stage.candyLost == 1; }));
  EXPECT_FALSE(FindComponent<BuffItem>());
  // The first beaten bank leaves 3 coins. The second would exceed the limit of 4, so older ones
  // make room and 4 remain.
  for (const size_t coins : {3, 4}) {
    stage.Spawn({2, coins == 3 ? 3 : 8}, kSquareEnd, CasterStage::kCaster).GetDamage(1000, nullptr);
    stage.Run(2);
    EXPECT_EQ(FindComponents<BuffItem>().size(), coins);
  }
}

TEST(Skills, AnOvercookedCrabBurstsIntoSnacksThatMakeOthersGrow) {
  CasterStage stage(kSquare);
  EnemyController& unit = stage.Caster({kOvercook}, {2, 1}, kSquareEnd);
  EXPECT_FALSE(stage.Begins(kOvercook, 1));
  // A third of his 150 health; at full health the skill didn't begin.
  unit.SetCurrHP(50);
  ASSERT_TRUE(stage.Begins(kOvercook));
  EXPECT_FALSE(unit.BodyCollider().IsEnabled());
  // The skill switches the body collider off while it works, and breaking it off has to switch it
  // on again. That run isn't counted, so he can begin anew below.
  unit.skillController().Interrupt();
  EXPECT_TRUE(unit.BodyCollider().IsEnabled());

  ASSERT_TRUE(stage.RunUntil([&] { return stage.enemyCount == 0; }));
  stage.Run(2);
  const std::vector<BuffItem*> snacks = FindComponents<BuffItem>();
  ASSERT_EQ(snacks.size(), 3);
  // A snack can be destroyed by damage, and the return value says that it is.
  EXPECT_TRUE(snacks[1]->GetDamage(30, nullptr));
  EnemyController& finder = stage.Dummy({0, 0});
  finder.SetCurrHP(100);
  // Put right onto the first snack, so the growth to 1.25 and the added health come from eating
  // it.
  finder.GetTransform().SetPosition(snacks[0]->GetTransform().Position());
  stage.Run(1);
  EXPECT_FLOAT_EQ(finder.BodySize(), 1.25f);
  EXPECT_GT(finder.CurrHP(), 100);
}

}  // namespace game
