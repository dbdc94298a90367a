// The kinds that strike, spring or shoot once in each round: what they all do, and what is special about
// each.
#include <gmock/gmock.h>

#include "config/CfgManager.h"
#include "fx/effects/EffectBase.h"
#include "level/LevelLogic.h"
#include "tests/traps/TrapStage.h"
#include "traps/TrapAnimatorController.h"
#include "traps/chemistry/ChemicalSystem.h"
#include "traps/chemistry/Elements.h"
#include "traps/projectiles/ProjectileBase.h"
#include "traps/shooting/DartsDoor.h"

namespace game {
namespace {

// Drives striking, springing and shooting traps against thieves on two small maps. The table
// kKinds feeds the EveryKind tests, which take each kind through placing, striking, upgrading,
// moving and selling. The tests after them pick single kinds and check what sets them apart, such
// as reach, push, chewing time or the number of throws. The Doors tests fire single shots along a
// row that ends at a wall. Where a test needs other numbers, it changes the kind's values before
// it puts the trap.
constexpr int kBoard = 3, kGlove = 6, kLance = 7, kDartDoor = 8, kBoltDoor = 9, kHammer = 10,
              kWallSpring = 13, kTop = 14, kFlower = 15;

// A thief walks along row 1.
const std::vector<std::string> kYard = {"########", "S......C", "........",
                                        "........", "........", "########"};

// One row of the table. The name becomes part of the test's name, so GoogleTest needs it to be
// unique and made of letters, digits or underscores. Cells are given as row and column of kYard,
// where row 0 is wall.
struct Kind {
  const char* name;
  int id;
  Int2 cell;
  float facing = TrapStage::kDown;
  bool hurts = true;  // otherwise it takes the thief off his row
};
// The order counts: tests below take entries 0, 3 and 6 as those that strike and 1 and 7 as those
// that spring. New kinds belong at the end.
const Kind kKinds[] = {
    {"Spike", TrapStage::kSpike, {1, 2}},
    {"SpringBoard", kBoard, {1, 2}, TrapStage::kDown, false},
    {"Fist", kGlove, {0, 2}},
    {"Bayonet", kLance, {0, 2}},
    {"DartsDoor", kDartDoor, {0, 2}},
    {"CrossBowDoor", kBoltDoor, {0, 2}},
    {"Hammer", kHammer, {1, 2}},
    {"WallSpring", kWallSpring, {0, 2}, TrapStage::kDown, false},
    {"RotateSpike", kTop, {2, 2}},
    {"Chomper", kFlower, {1, 2}},
};

// GoogleTest makes a new fixture for each kind, so no trap or thief is left from the one before.
struct EveryKind : testing::TestWithParam<Kind> {
  TrapStage stage{kYard};

  TrapBase& Put() { return stage.Put(GetParam().id, GetParam().cell, GetParam().facing); }

  // Sends one thief past the trap and expects a strike and then a rest. A failed ASSERT in here
  // ends this helper but not the test that called it.
  void ExpectStrike(TrapBase& trap) {
    // Shots at fixed times may miss one who crosses them.
    if (trap.IsAutoAttack()) trap.ToggleAutoAttackState();
    // Waits out a running attack or rest, so that the strike seen below is an answer to this
    // thief.
    ASSERT_TRUE(stage.RunUntil([&] { return !trap.IsAttack() && !TrapStage::IsCooling(trap); }));
    // The column is read from the trap's present position, so this works after a move too. A trap
    // in column 4 gets a thief who starts at {1, 2}.
    const Int2 passing{1, stage.Terrain().Position2GridIndex(trap.GetTransform().Position()).y};
    EnemyController& thief = stage.Thief(passing - Int2{0, 2}, {1, 7}, 1000);
    // For a kind that doesn't hurt, the sign is a row above 1, as x is the row of a cell.
    EXPECT_TRUE(stage.RunUntil(
        [&] { return GetParam().hurts ? TrapStage::Lost(thief) > 0 : stage.CellOf(thief).x > 1; }, 5))
        << "id " << trap.ID();
    EXPECT_TRUE(stage.RunUntil([&] { return TrapStage::IsCooling(trap); }, 3));
    thief.Kill(false);
    stage.Run(26);  // the flower chews for that long
  }
};
INSTANTIATE_TEST_SUITE_P(Traps, EveryKind, testing::ValuesIn(kKinds),
                         [](const auto& kind) { return kind.param.name; });

// Each change of the trap is followed by a full strike, so an upgraded or moved trap has to work
// like a new one.
TEST_P(EveryKind, IsPlacedStrikesAndIsUpgradedMovedAndSold) {
  stage.ShowEffects();
  stage.Level().SetCoins(1000);
  TrapBase* trap = &Put();
  ExpectStrike(*trap);

  // A NextLevelID of 0 marks the highest level and ends the loop.
  while (const int nextID = trap->Info->BaseInfo.NextLevelID) {
    const int price = stage.Traps().GetTrapUpgradePrice(*trap), coins = stage.Level().Coins();
    EXPECT_GT(price, 0);
    // Upgrade hands back the trap of the next level, so the old pointer must not be used from here
    // on.
    trap = trap->Upgrade(price);
    ASSERT_TRUE(trap);
    EXPECT_EQ(trap->ID(), nextID);
    EXPECT_EQ(stage.Level().Coins(), coins - price);
    ExpectStrike(*trap);
  }

  stage.MoveTo(*trap, GetParam().cell + Int2{0, 2});
  ExpectStrike(*trap);

  // Taken before the sale, because the Ref can then tell that the trap is destroyed.
  const Ref<TrapBase> sold = trap;
  const int coins = stage.Level().Coins();
  trap->Sell(40);
  stage.Step();
  EXPECT_FALSE(sold);
  EXPECT_EQ(stage.Level().Coins(), coins + 40);
  EXPECT_THAT(stage.Traps().GetInGameTraps(), testing::IsEmpty());
  // The first cell was left in the move, and takes the same kind once more.
  Put();
}

TEST_P(EveryKind, HurtsNobodyWhileItIsHeldOrOnlyShown) {
  EnemyController& thief = stage.Dummy({1, 2});
  const Vec3 place = TrapStage::PlaceOf(thief);
  TrapBase& trap = stage.Hold(GetParam().id, GetParam().cell, GetParam().facing);
  stage.Run(1);
  trap.controller->Overview();
  for (int i = 0; i < 2; ++i) {
    trap.ShowOverviewAttack();
    // NextAttack is negative if no attack comes within the limit. This makes sure that the attack
    // was really played, so that the thief's unchanged health means something.
    EXPECT_GE(stage.NextAttack(trap, 1), 0);
    stage.Run(2);
  }
  EXPECT_EQ(TrapStage::Lost(thief), 0);
  // Doors that shoot are left out of the comparison of places.
  if (!trap.As<ShootingDoor>()) EXPECT_EQ(TrapStage::PlaceOf(thief), place);
}

TEST(StrikingTraps, HitEverybodyOnceInEachStrike) {
  for (const Kind& kind : {kKinds[0], kKinds[3], kKinds[6]}) {
    SCOPED_TRACE(kind.name);
    TrapStage stage(kYard);
    // Without a push he stays where the second strike finds him.
    stage.Values(kind.id).Offset = 0;
    EnemyController& thief = stage.Dummy({1, 2});
    TrapBase& trap = stage.Put(kind.id, kind.cell, kind.facing);
    for (const float strikes : {1.0f, 2.0f}) {
      stage.NextAttack(trap);
      stage.Run(1);
      // The loss adds up over both rounds. A strike that hit twice would already show two damages
      // in the first.
      EXPECT_EQ(TrapStage::Lost(thief), strikes * trap.Info->Damage);
    }
  }
}

TEST(StrikingTraps, TheHammerHoldsAThiefUp) {
  TrapStage stage(kYard);
  stage.Put(kHammer, {1, 2});
  EnemyController& thief = stage.Thief({1, 1}, {1, 7});
  ASSERT_TRUE(stage.RunUntil([&] { return TrapStage::Lost(thief) > 0; }));
  stage.Run(0.1);
  // He is on his way to column 7, so an x that stays the same for 0.7 means that he is held. His
  // height must be under half the normal one meanwhile.
  const float x = TrapStage::PlaceOf(thief).x;
  stage.Run(0.7);
  EXPECT_NEAR(TrapStage::PlaceOf(thief).x, x, 0.01f);
  EXPECT_LT(thief.GetTransform().LocalScale().y, 0.5f * thief.NormalScale().y);
}

TEST(StrikingTraps, TheGlovePushesAndNeitherItNorTheLanceReachThroughAWall) {
  TrapStage stage({"####", "....", ".##.", "....", "....", "S..C"});
  EnemyController& pushed = stage.Dummy({1, 0});
  EnemyController& behind = stage.Dummy({3, 2});
  stage.Put(kGlove, {0, 0}, TrapStage::kDown);
  TrapBase& glove = stage.Put(kGlove, {0, 1}, TrapStage::kDown);
  TrapBase& lance = stage.Put(kLance, {0, 2}, TrapStage::kDown);
  // Nobody stands between these two and the wall in front of them, so they are made to attack by
  // themselves.
  for (TrapBase* trap : {&glove, &lance}) trap->ToggleAutoAttackState();
  float furthest = 0;
  for (int step = 0; step < 100; ++step) {
    stage.Step();
    for (Transform* tip : {glove.GetTransform().Find("Model/Hand"), lance.GetTransform().Find("Model/Tip")})
      furthest = std::max(furthest, tip->LocalPosition().z);
  }
  // The other glove, in column 0, has no wall in its way and moves its thief two rows, from {1, 0}
  // to {3, 0}.
  EXPECT_EQ(stage.CellOf(pushed), (Int2{3, 0}));
  EXPECT_EQ(TrapStage::Lost(behind), 0);
  EXPECT_THAT(furthest, testing::AllOf(testing::Gt(0.9f), testing::Lt(1.42f)));
  EXPECT_EQ(lance.GetAttackDistance(), 1);
  EXPECT_GE(stage.NextAttack(glove), 0);
}

TEST(StrikingTraps, TheTopShovesTheWayItTurns) {
  for (const bool isMirrored : {false, true}) {
    TrapStage stage(kYard);
    EnemyController& thief = stage.Dummy({1, 2});
    TrapBase& top = stage.Hold(kTop, {2, 2});
    // Mirrored while still in hand, before it is placed. The shove along x then changes from 0.4
    // to -0.4.
    if (isMirrored) top.MirrorRotate();
    top.Place();
    stage.Run(2);
    EXPECT_EQ(TrapStage::Lost(thief), top.Info->Damage);
    EXPECT_NEAR(TrapStage::PlaceOf(thief).x - stage.Place({1, 2}).x, isMirrored ? -0.4f : 0.4f, 0.05f);
  }
}

TEST(StrikingTraps, TheFlowerChewsAsLongAsItsMealWasStrongAndOnlyBitesAnElite) {
  TrapStage stage(kYard);
  // With this wait of 1 the meal of 120 keeps the flower busy for about 3: no bite by 2.7, one of
  // 40 by 3.2, and the next within 1 more.
  stage.Values(kFlower).WaitTime = 1;
  EnemyController& meal = stage.Dummy({1, 2}, 120);
  stage.Put(kFlower, {1, 2});
  EXPECT_TRUE(meal.IsDead());
  EnemyController& elite = stage.Dummy({1, 2});
  elite.Info().Type = EnemyType::Elite;
  stage.Run(2.7);
  EXPECT_EQ(TrapStage::Lost(elite), 0);
  stage.Run(0.5);
  EXPECT_EQ(TrapStage::Lost(elite), 40);
  stage.Run(1);
  EXPECT_EQ(TrapStage::Lost(elite), 80);
}

TEST(SpringTraps, SpringEachThiefOnlyTwice) {
  for (const Kind& kind : {kKinds[1], kKinds[7]}) {
    SCOPED_TRACE(kind.name);
    TrapStage stage(kYard);
    EnemyController& thief = stage.Dummy({1, 2});
    TrapBase& spring = stage.Put(kind.id, kind.cell, kind.facing);
    // The last entry stands for a third throw that must not come: way is 0, so NextAttack has to
    // be negative and the thief stays.
    for (const float way : {spring.Info->Displacement, spring.Info->Displacement, 0.0f}) {
      // Put back each time, so that distances are measured from the same place and he is in reach
      // again.
      thief.GetTransform().SetPosition(stage.Place({1, 2}));
      EXPECT_EQ(stage.NextAttack(spring, 5) >= 0, way > 0);
      stage.Run(1.5);
      EXPECT_NEAR(stage.Place({1, 2}).z - TrapStage::PlaceOf(thief).z, way, 0.2f);
    }
    EXPECT_EQ(TrapStage::Lost(thief), 0);
  }
}

// The door goes into the wall at {1, 0} and shoots along row 1. The wall at {1, 8} ends the
// flight, and column 9 lies behind it.
const std::vector<std::string> kRange = {"S........C", "#.......#.", "..........", "..........",
                                         ".........."};

struct Doors : testing::Test {
  TrapStage stage{kRange};

  static std::vector<ProjectileBase*> Shots() { return FindComponents<ProjectileBase>(); }
  // It shoots once.
  TrapBase& Shoot(int id) {
    // Far longer than any test here runs, so no second shot disturbs the counts.
    stage.Values(id).WaitTime = 100;
    TrapBase& door = stage.Put(id, {1, 0}, TrapStage::kRight);
    stage.NextAttack(door);
    return door;
  }
  // Makes a box of wind around a point 0.5 above the cell. It takes half sizes, so a size of 1
  // reaches 0.5 each way.
  void Blow(Int2 cell, Vec3 size, Vec3 direction) {
    ChemicalSystem::CreateElement(ElementType::Wind, {stage.Place(cell) + Vec3(0, 0.5f, 0), size / 2},
                                  nullptr)
        .velocity = direction;
  }
};

TEST_F(Doors, ABoltFliesThroughThoseItBeatsAndStopsInTheNext) {
  EnemyController &first = stage.Dummy({1, 2}, 10), &second = stage.Dummy({1, 3}, 10);
  EnemyController &strong = stage.Dummy({1, 4}), &sheltered = stage.Dummy({1, 6});
  const TrapBase& door = Shoot(kBoltDoor);
  stage.Run(2);
  EXPECT_TRUE(first.IsDead() && second.IsDead());
  // The bolt still does its full damage after beating two thieves, and pushes the one who stops it
  // by Offset.
  EXPECT_EQ(TrapStage::Lost(strong), door.Info->Damage);
  EXPECT_NEAR(TrapStage::PlaceOf(strong).x, stage.Place({1, 4}).x + door.Info->Offset, 0.05f);
  EXPECT_EQ(TrapStage::Lost(sheltered), 0);
  EXPECT_THAT(Shots(), testing::IsEmpty());
}

TEST_F(Doors, ADartWeakensFromHitToHitAndEndsAtAWallAlsoWhenItsDoorIsGone) {
  // Each hit halves the damage, but it doesn't fall below a fifth of the first: 20, 10, 5, and
  // then 4 instead of 2.5. The thief in column 9 stands behind the wall and loses nothing.
  stage.Values<TrapInfo_DartsDoor>(kDartDoor).AttenuationRate = {0.5f, 0.2f};
  // The upgraded door has the id plus 100. The long delay keeps it from adding a dart of its own.
  stage.Values(kDartDoor + 100).DelayTime = 100;
  std::vector<EnemyController*> row;
  for (const int column : {2, 3, 4, 5, 9}) row.push_back(&stage.Dummy({1, column}));
  ASSERT_TRUE(Shoot(kDartDoor).Upgrade(0));
  stage.Run(2.5);
  std::vector<float> lost;
  for (const EnemyController* thief : row) lost.push_back(TrapStage::Lost(*thief));
  EXPECT_THAT(lost, testing::ElementsAre(20, 10, 5, 4, 0));
  EXPECT_THAT(Shots(), testing::IsEmpty());
}

TEST_F(Doors, AShotThatHitsNobodyEndsInAPuffToo) {
  stage.ShowEffects();
  for (const int id : {kBoltDoor, kDartDoor}) {
    TrapBase& door = Shoot(id);
    ASSERT_TRUE(stage.RunUntil([] { return Shots().empty(); }, 5));
    const auto isAtTheWall = [&](const EffectBase* effect) {
      return std::abs(effect->GetTransform().Position().x - stage.Place({1, 8}).x) < 1;
    };
    EXPECT_EQ(std::ranges::count_if(FindComponents<EffectBase>(), isAtTheWall), 1) << id;
    // Clears the cell and lets the puff pass before the next door is put there.
    door.Sell(0);
    stage.Run(2);
  }
}

TEST_F(Doors, ADartDoorKeepsOnlySoManyDartsInTheAir) {
  auto& values = stage.Values<TrapInfo_DartsDoor>(kDartDoor);
  values.BulletIimit = 2;
  values.WaitTime = values.DelayTime = 0;
  TrapBase& door = stage.Put(kDartDoor, {1, 0}, TrapStage::kRight);
  // The second attack brings the darts to the limit of 2, and the later ones leave it at that.
  for (const size_t flying : {1, 2, 2, 2}) {
    stage.NextAttack(door);
    EXPECT_EQ(Shots().size(), flying);
  }
}

TEST_F(Doors, AWindTurnsADartAndTwoAgainstEachOtherEndIt) {
  EnemyController& aside = stage.Dummy({2, 3});
  Blow({1, 3}, {1, 1, 1}, {0, 0, -2});
  Shoot(kDartDoor);
  stage.Run(1.2);
  EXPECT_EQ(TrapStage::Lost(aside), 20);

  // The second half needs a fresh yard in the same test. The old wind has to go too, or it would
  // turn the new dart off the row.
  stage.Traps().Init();
  stage.Build(kRange);
  Destroy(FindObject("Wind"));
  Shoot(kDartDoor);
  Blow({1, 5}, {1, 1, 1}, {-2, 0, 0});
  Blow({1, 3}, {1, 1, 1}, {2, 0, 0});
  stage.Run(0.9);
  ASSERT_EQ(Shots().size(), 1u);
  // The wind at {1, 5} has turned it back. It then flies into the wind at {1, 3}, which blows the
  // other way, and ends.
  EXPECT_EQ(Shots()[0]->GetTransform().Forward(), Vec3(-1, 0, 0));
  stage.Run(0.4);
  EXPECT_THAT(Shots(), testing::IsEmpty());
}

TEST_F(Doors, AShotKeepsItsSpeedAndItsTimeThroughAPortal) {
  stage.Values<TrapInfo_DartsDoor>(kDartDoor).LifeTime = 1;
  Shoot(kDartDoor);
  stage.Run(0.4);
  ProjectileBase& dart = *Shots().at(0);
  ASSERT_TRUE(dart.Enter());
  const Vec3 place = dart.GetTransform().Position();
  // Time inside the portal doesn't count. The dart has used 0.4 before and 0.4 after it, which is
  // under its life of 1, and the last 0.3 makes 1.1 and ends it.
  stage.Run(2);
  dart.Exit({}, Quat::Euler(0, 90, 0));
  stage.Run(0.4);
  // Turned by 90 degrees, the flight along x becomes one along negative z, and 0.4 still covers a
  // distance of 2.
  EXPECT_LT(Distance(dart.GetTransform().Position(), place + Vec3(0, 0, -2)), 0.11f);
  EXPECT_TRUE(dart.Active());
  stage.Run(0.3);
  EXPECT_FALSE(dart.Active());
}

}  // namespace
}  // namespace game
