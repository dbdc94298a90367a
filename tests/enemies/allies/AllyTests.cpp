/*
 * Sets units that fight for the player, and the doll that hides a thief, on small maps and checks
 * how they stroll, fight, fall and rise. AllyStage hands out units by class, gives soldiers fixed
 * values and wraps a thief in a doll. Many tests wait for a state in the unit's blackboard,
 * disturb the unit at that moment and then look at health, cell or counts. Tests that spawn a
 * soldier without Soldier() run with the values of his kind, so their time limits are wider.
 */
#include <gtest/gtest.h>

#include "core/EventIds.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/allies/AHumanoidTrapController.h"
#include "enemies/allies/BombController.h"
#include "enemies/allies/ChickenController.h"
#include "enemies/allies/DollController.h"
#include "enemies/allies/SoldierNodes.h"
#include "engine/physics/CapsuleCollider.h"
#include "level/LevelLogic.h"
#include "tests/traps/TrapStage.h"

namespace game {
namespace {

constexpr int kChick = 50, kKnight = 52, kArcher = 53, kBomber = 55, kDoll = 1001;
constexpr int kCushionWall = 38;  // a trap

// Soldier() fills in inherited fields such as Damage and WaitTime; these two keep the values given
// here.
struct SoldierValues : ATrapInfo_EnemyTrap {
  float ArrowSpeed = 6, DamageRange = 0.4f;
  FIELDS_EXTENDING(SoldierValues, ATrapInfo_EnemyTrap, ArrowSpeed, DamageRange)
};
REGISTER_ASSET(SoldierValues)

struct AllyStage : TrapStage {
  AllyStage() : TrapStage({"..........", "..........", "........~~", "........~~"}) {}

  // The goal is the unit's own cell, so it has no way to go at first. An id whose controller is
  // not a T throws std::bad_cast here instead of failing later.
  template <class T>
  T& Ally(int id, Int2 cell) {
    return dynamic_cast<T&>(Spawn(cell, cell, id));
  }
  // With values that don't depend on the game's balance.
  AHumanoidTrapController& Soldier(int id, Int2 cell, int attackTimes = 1) {
    auto& soldier = Ally<AHumanoidTrapController>(id, cell);
    auto& own = soldier.blackboard().Get<TrapEnemyBbData>();
    // Each soldier gets a config of his own, so a change of AttackTimes for one doesn't reach
    // another.
    const auto config = std::make_shared<SoldierValues>();
    config->Damage = 10;
    config->WaitTime = 5;
    config->RebirthDuration = 4;
    config->SearchTargetRange = 3;
    config->AttackTimes = attackTimes;
    own.Config = config;
    return soldier;
  }
  DollController& Disguise(EnemyController& thief, float duration) {
    Ref<DollController> doll;
    EnemyGenerator::Instance().Generate(
        kDoll, PlaceOf(thief), thief.goalPos,
        [&](EnemyController& unit) {
          doll = unit.As<DollController>();
          doll->Replace(thief, duration);
        },
        0);
    // The callback writes to the local doll and reads thief and duration by reference, so it has
    // to have run before this function returns.
    RunUntil([&] { return static_cast<bool>(doll); });
    return *m_dolls.emplace_back(doll);
  }

 private:
  std::vector<Ref<DollController>> m_dolls;
};

TEST(Allies, StrollAfterAPauseStayOnTheRoadAndAreNotCounted) {
  for (const int id : {kChick, kKnight, kArcher}) {
    SCOPED_TRACE(id);
    AllyStage stage;
    auto& ally = stage.Ally<FighterController>(id, {1, 3});
    // The pause is longer than these 2.8 s: until then the ally must not have moved at all, not
    // even within its cell.
    stage.Run(2.8);
    EXPECT_EQ(stage.PlaceOf(ally), stage.Place({1, 3}));
    EXPECT_TRUE(stage.RunUntil([&] { return stage.CellOf(ally) != Int2(1, 3); }, 20));
    EXPECT_TRUE(stage.RunUntil([&] { return ally.blackboard().Get<FighterBbData>().IsIdle; }, 20));
    EXPECT_TRUE(stage.At(stage.CellOf(ally)).IsRoad());
    EXPECT_EQ(stage.enemyCount, 0);
    EXPECT_EQ(stage.candyLost, 0);
  }
}

TEST(Allies, FloatOnWater) {
  for (const int id : {kChick, kKnight}) {
    AllyStage stage;
    // Held by a Ref, so that an ally that has sunk and gone fails the ASSERT below instead of
    // being used.
    const Ref<FighterController> ally = &stage.Ally<FighterController>(id, {3, 9});
    stage.Run(6);
    ASSERT_TRUE(ally);
    EXPECT_NEAR(ally->Center().y, stage.Place({3, 9}).y - 0.3f, 0.01f);
  }
}

TEST(Soldier, IsPushedOffTheRoadByNoCrowd) {
  // The road is one cell wide with a knight on each of its eight cells, so whoever gives way to a
  // neighbour has only water to step into.
  EnemyStage stage({"~~~~~~~~", "........", "~~~~~~~~"});
  std::vector<EnemyController*> friends;
  for (int i = 0; i < 8; ++i) friends.push_back(&stage.Spawn({1, i}, {1, i}, kKnight));
  for (int second = 0; second < 60; ++second) {
    stage.Run(1);
    for (const EnemyController* unit : friends)
      ASSERT_TRUE(stage.At(stage.CellOf(*unit)).IsRoad()) << "after " << second << " s";
  }
}

// Who runs turns in a bow.
TEST(Soldier, StaysOnTheRoadWhenHeTurnsAtItsEdge) {
  EnemyStage stage({"~~~~~~~~", "........"});
  auto& knight = dynamic_cast<FighterController&>(stage.Spawn({1, 2}, {1, 2}, kKnight));
  // Half a cell is 0.5, so he stands 0.05 from the water of row 0 and faces it, while his goal
  // lies to the side. A wide turn would carry him over the edge.
  knight.GetTransform().Translate({0, 0, 0.45f}, false);
  knight.GetTransform().SetForward(Vec3::Forward());
  knight.SetSpeedFactor(3);
  // Goal, target and IsIdle are set together, which sends him off as if he had chosen the way
  // himself, without the pause before a stroll.
  knight.InternalData().GoalPos = knight.InternalData().TargetPos = {1, 7};
  knight.blackboard().Get<FighterBbData>().IsIdle = false;
  EXPECT_TRUE(stage.RunUntil([&] { return stage.CellOf(knight) == Int2(1, 7); }, 5));
}

TEST(Allies, WalkOutOfAWallThatIsSetOnThem) {
  for (const int id : {kChick, kKnight, kArcher}) {
    TrapStage stage({"............"});
    const EnemyController& ally = stage.Spawn({0, 4}, {0, 4}, id);
    stage.Put(kCushionWall, {0, 4});
    EXPECT_TRUE(stage.RunUntil([&] { return stage.CellOf(ally) != Int2(0, 4); }, 20)) << id;
  }
}

TEST(Allies, TurnBackFromAWallThatOnlyThievesCanBreakAndFromThawedIce) {
  for (const bool isWall : {true, false}) {
    TrapStage stage({"............"});
    auto& knight = dynamic_cast<FighterController&>(stage.Spawn({0, 2}, {0, 2}, kKnight));
    if (isWall) stage.Put(kCushionWall, {0, 5});
    knight.InternalData().GoalPos = knight.InternalData().TargetPos = {0, 11};
    knight.blackboard().Get<FighterBbData>().IsIdle = false;
    ASSERT_TRUE(stage.RunUntil([&] { return stage.CellOf(knight).y == 4; }, 10));
    // The wall is there from the start, but the water comes only when he is one cell away and
    // already on his way. In both cases he must end in column 4, the last one before the obstacle.
    if (!isWall) stage.At({0, 5}).SetAsWater();
    EXPECT_TRUE(stage.RunUntil([&] { return knight.blackboard().Get<FighterBbData>().IsIdle; }, 20));
    EXPECT_EQ(stage.CellOf(knight), Int2(0, 4));
  }
}

// Though they see a thief behind it.
TEST(Allies, StandStillBeforeAWallThatTheyCantPass) {
  for (const int id : {kChick, kKnight, kBomber}) {
    TrapStage stage({"............"});
    EnemyController& ally = stage.Spawn({0, 1}, {0, 1}, id);
    // The thief in column 5 draws the ally on, and the wall then goes into column 4 between them.
    stage.Dummy({0, 5});
    stage.Run(0.2);  // he sets out
    stage.Put(kCushionWall, {0, 4});
    stage.Run(5);
    EXPECT_TRUE(ally.animator().IsPlaying("Idle")) << id;
  }
}

TEST(Allies, AreNeitherHeldNorTargets) {
  for (const int id : {kChick, kKnight, kArcher, kBomber}) {
    AllyStage stage;
    auto& ally = stage.Ally<EnemyController>(id, {1, 3});
    ally.Frozen(5, true);
    ally.Burn(100, 5, nullptr);
    ally.Poison(100, 0.5f, 5, nullptr);
    stage.Run(1);
    EXPECT_EQ(ally.CurrHP(), ally.MaxHP()) << id;
    EXPECT_FALSE(ally.InternalData().FrozenData.FrozenFlag || ally.Locked(1, nullptr) || ally.Inhale() ||
                 ally.IsTarget(TrapStage::kSpike, true))
        << id;
  }
}

TEST(Chicken, PecksOffAShareOfTheFullHealthOnceADash) {
  AllyStage stage;
  auto& chick = stage.Ally<ChickenController>(kChick, {1, 2});
  EnemyController& thief = stage.Dummy({1, 4}, 1000);
  ASSERT_TRUE(stage.RunUntil([&] { return stage.Lost(thief) > 0; }, 3));
  // Waiting out AttackCD after the first hit shows that a dash hurts just once, even while the two
  // still touch.
  stage.Run(chick.AttackCD);
  // The share is 100 of the dummy's 1000 health and comes on top of the kind's own Damage.
  EXPECT_FLOAT_EQ(stage.Lost(thief), chick.Info().Damage + 100);
  EXPECT_GT(stage.PlaceOf(thief).x, stage.Place({1, 4}).x + 0.5f);
  EXPECT_FALSE(chick.GetDamage(1e6f, nullptr));
  EXPECT_EQ(chick.CurrHP(), chick.MaxHP());
}

TEST(Chicken, StaysWhereItIsPutDownInTheMiddleOfADash) {
  AllyStage stage;
  auto& chick = stage.Ally<ChickenController>(kChick, {1, 1});
  stage.Dummy({1, 2});
  const FighterBbData& own = chick.blackboard().Get<FighterBbData>();
  ASSERT_TRUE(stage.RunUntil([&] { return own.IsStartAttack; }));
  stage.Run(0.1);
  // The step between Drag and the new position lets the chick notice that it is held. It is then
  // let go one unit above the cell and has to land exactly on its place.
  chick.Drag();
  stage.Step();
  chick.GetTransform().SetPosition(stage.Place({0, 8}) + Vec3::Up());
  chick.EndDrag();
  stage.Run(2);
  EXPECT_EQ(stage.PlaceOf(chick), stage.Place({0, 8}));
  // A target or a started attack that was kept would send it on with the old dash.
  EXPECT_FALSE(own.AttackTarget || own.IsStartAttack);
}

TEST(Knight, RunsUpAndCutsTwiceThroughThievesButNotFriends) {
  AllyStage stage;
  EnemyController& target = stage.Dummy({1, 4});
  EnemyController& behind = stage.Dummy({1, 4});
  // The second thief stands 0.45 to one side of the target and the bomber as far to the other, so
  // both are within the same cut and only their side tells them apart.
  behind.GetTransform().Translate({0.2f, 0, 0.45f}, false);
  behind.ModifyMass(0);
  auto& bomber = stage.Ally<BombController>(kBomber, {0, 0});
  // Switched off, so that it neither walks away nor goes off beside the thieves.
  bomber.SetEnabled(false);
  bomber.GetTransform().SetPosition(stage.Place({1, 4}) + Vec3(0, 0, -0.45f));
  stage.Soldier(kKnight, {1, 2});
  stage.Run(4);
  // Two cuts of 10 each from a single attack. The next attack has to wait for WaitTime, 5 s, and
  // so falls outside the 4 s.
  EXPECT_EQ(stage.Lost(target), 20);
  EXPECT_EQ(stage.Lost(behind), 20);
  EXPECT_EQ(stage.Lost(bomber), 0);
}

TEST(Archer, ShootsHisVolleyFromWhereHeStands) {
  AllyStage stage;
  auto& archer = stage.Soldier(kArcher, {1, 2}, 3);
  EnemyController& thief = stage.Dummy({1, 4});
  stage.Run(3);
  EXPECT_EQ(stage.CellOf(archer), Int2(1, 2));
  stage.Run(3);
  // Three arrows of 10 each, as AttackTimes is 3.
  EXPECT_EQ(stage.Lost(thief), 30);
}

TEST(Soldier, LiesDownAndRisesWithFullHealth) {
  // Declared before the stage and so destroyed after it, since the listener may still be called
  // while the stage clears its units.
  int falls = 0;
  AllyStage stage;
  EventManager::Instance().AddEventListener(EnemyEvent::FriendCampEnemyDeath,
                                            [&](EnemyController*, EnemyDeathStyle) { ++falls; });
  auto& knight = stage.Soldier(kKnight, {1, 2});
  knight.IsNoHurt = true;
  EXPECT_FALSE(knight.GetDamage(1e6f, nullptr));
  knight.IsNoHurt = false;
  for (const int fall : {1, 2}) {
    EXPECT_TRUE(knight.GetDamage(1e6f, nullptr));
    // RebirthDuration is 4 s, yet at 4.2 s he still has no collider, because getting up takes time
    // too. Full health and the collider must be back by 5.7 s.
    stage.Run(4.2);
    EXPECT_FALSE(knight.BodyCollider().IsEnabled());
    ASSERT_TRUE(stage.RunUntil([&] { return knight.CurrHP() == knight.MaxHP(); }, 1.5));
    EXPECT_TRUE(knight.BodyCollider().IsEnabled());
    EXPECT_EQ(falls, fall);
  }
  EXPECT_TRUE(stage.Level().EnemyKillCount.empty());
}

TEST(Soldier, IsBackWhereHeCanStand) {
  struct Case {
    const char* name;
    Vec3 drop;  // from his place
    Int2 cell;
  };
  // x counts columns and z counts rows backwards, so from {1, 2} the drop {6, 0, -1} ends in {2,
  // 8}. On road and water he stays where he is put. The drop {-2, 0, 0} leads to the blank cell
  // {1, 0} and {0, 0, 9} off the map, and from both he returns to {1, 2}.
  const Case cases[] = {{"road", {2, 0, 0}, {1, 4}},
                        {"water", {6, 0, -1}, {2, 8}},
                        {"abyss", {-2, 0, 0}, {1, 2}},
                        {"beside the map", {0, 0, 9}, {1, 2}}};
  for (const Case& test : cases) {
    TrapStage stage({"..........", "  ........", "........~~"});
    auto& knight = dynamic_cast<FighterController&>(stage.Spawn({1, 2}, {1, 2}, kKnight));
    knight.Drag();
    stage.Step();
    knight.GetTransform().SetPosition(stage.Place({1, 2}) + test.drop + Vec3::Up());
    knight.EndDrag();
    stage.Run(2);
    EXPECT_EQ(stage.CellOf(knight), test.cell) << test.name;
  }
  // Who has slid into the water while he lay there rises at home.
  {
    AllyStage stage;
    auto& knight = stage.Soldier(kKnight, {1, 2});
    knight.GetDamage(1e6f, nullptr);
    stage.Run(1);
    // Moved only after he has fallen, so the cell of his fall and the cell where he lies differ.
    // Unlike one who is put down on water alive, he doesn't stay there.
    knight.GetTransform().SetPosition(stage.Place({2, 8}));
    ASSERT_TRUE(stage.RunUntil([&] { return knight.CurrHP() == knight.MaxHP(); }, 8));
    EXPECT_EQ(stage.CellOf(knight), Int2(1, 2));
  }
  // Pushed over the edge he lies there already.
  TrapStage stage({"..........", "  ........"});
  const Ref knight = &stage.Spawn({1, 4}, {1, 4}, kKnight);
  knight->GetTransform().SetPosition(stage.Place({1, 1}));
  // An empty Ref ends the wait at once, so the cell is never asked of a knight who is gone; the
  // ASSERT then reports it.
  ASSERT_TRUE(stage.RunUntil([&] { return !knight || stage.CellOf(*knight) == Int2(1, 4); }, 5));
  ASSERT_TRUE(knight);
  // He is back in his cell but still down, so the return comes before the rising and not after it.
  EXPECT_FALSE(knight->BodyCollider().IsEnabled());
  EXPECT_TRUE(stage.RunUntil([&] { return knight->BodyCollider().IsEnabled(); }, 25));
  EXPECT_EQ(stage.CellOf(*knight), Int2(1, 4));
}

TEST(Soldier, WhoIsTornFromAnAttackLetsGoOfHisTarget) {
  for (const int kind : {kKnight, kArcher})
    for (const bool isCarried : {false, true}) {
      AllyStage stage;
      auto& soldier = stage.Soldier(kind, {1, 2});
      EnemyController& former = stage.Dummy({1, 3});
      ASSERT_TRUE(stage.RunUntil([&] { return soldier.blackboard().Get<FighterBbData>().IsStartAttack; }));
      // Far enough into the attack for a target to be chosen, but before the blow has fallen.
      stage.Run(0.15);
      // Seven columns away and so outside SearchTargetRange, 3: any loss there could only come
      // from a target that was held on to.
      former.GetTransform().SetPosition(stage.Place({0, 9}));
      if (isCarried) {
        soldier.Drag();
        stage.Run(0.2);
        soldier.GetTransform().SetPosition(stage.Place({1, 2}) + Vec3::Up());
        soldier.EndDrag();
      } else {
        soldier.GetDamage(1e6f, nullptr);
        ASSERT_TRUE(stage.RunUntil([&] { return soldier.CurrHP() == soldier.MaxHP(); }, 25));
      }
      const EnemyController& beside = stage.Dummy({1, 3});
      // Longer than WaitTime, 5 s, so that a new attack fits in even if the broken one has used up
      // the last.
      stage.Run(9);
      EXPECT_EQ(stage.Lost(former), 0) << kind << isCarried;
      EXPECT_GT(stage.Lost(beside), 0) << kind << isCarried;
    }
}

TEST(Soldier, WhoseTargetIsGoneBeforeTheBlowWalksUpToTheNext) {
  AllyStage stage;
  auto& knight = stage.Soldier(kKnight, {1, 2});
  EnemyController &first = stage.Dummy({1, 3}), &next = stage.Dummy({1, 4});
  ASSERT_TRUE(stage.RunUntil([&] { return knight.blackboard().Get<FighterBbData>().IsStartAttack; }));
  first.GetTransform().SetPosition(stage.Place({0, 9}));
  // The limit of 3 s is shorter than WaitTime, 5 s, so the lost blow must not cost him the full
  // wait.
  EXPECT_TRUE(stage.RunUntil([&] { return TrapStage::Lost(next) > 0; }, 3));
}

TEST(Bomber, GoesOffOnceAtTheNearestThief) {
  AllyStage stage;
  // Four cells from the bomber, while the other thief is three cells away on the opposite side.
  EnemyController& far = stage.Dummy({1, 0});
  EnemyController& near = stage.Dummy({1, 7});
  const Ref<BombController> bomb = &stage.Ally<BombController>(kBomber, {1, 4});
  bomb->SetTrapProperty(10, 70);
  // The Ref empties when the bomber is gone, which shows that it has gone off and can't do so
  // again.
  ASSERT_TRUE(stage.RunUntil([&] { return !bomb; }, 5));
  EXPECT_EQ(stage.Lost(near), 70);
  EXPECT_EQ(stage.Lost(far), 0);
  EXPECT_TRUE(stage.Level().EnemyKillCount.empty());
}

TEST(Bomber, WaitsOutItsLifeWithoutATarget) {
  AllyStage stage;
  stage.Dummy({1, 9});
  const Ref<BombController> bomb = &stage.Ally<BombController>(kBomber, {1, 1});
  // Stops 0.2 s before the end of its life. With the 0.4 s below, the bomber must vanish within
  // 0.2 s of m_lifecycle on either side.
  stage.Run(bomb->m_lifecycle - 0.2);
  ASSERT_TRUE(bomb);
  EXPECT_EQ(stage.CellOf(*bomb), Int2(1, 1));
  EXPECT_TRUE(stage.RunUntil([&] { return !bomb; }, 0.4));
}

TEST(Doll, CarriesItsThiefAndLetsHimOutUnharmed) {
  AllyStage stage;
  EnemyController& thief = stage.Spawn({0, 0}, {0, 9});
  // The flattening is still under way when the doll takes him in, so his scale has two reasons to
  // be wrong when he comes out.
  thief.Deform({1, 1, 0.2f}, 1);
  stage.Run(0.5);
  DollController& doll = stage.Disguise(thief, 2);
  stage.Run(1.5);
  // At 1.5 s the timer starts again with 2 s. After another 1.5 s the first duration is long over,
  // yet he must still be inside.
  doll.ResetTimer(2);
  stage.Run(1.5);
  EXPECT_FALSE(thief.BodyCollider().IsEnabled());
  EXPECT_EQ(thief.GetTransform().WorldScale(), Vec3()) << "he is seen in the doll";
  doll.PlaceParent();
  EXPECT_FALSE(doll.GetDamage(1e6f, nullptr));
  stage.Step();
  // Neither the zero scale of the doll nor the earlier flattening may be left.
  EXPECT_EQ(thief.GetTransform().WorldScale(), Vec3::One());
  // He started in column 0, so the doll has carried him on towards his goal.
  EXPECT_GE(stage.CellOf(thief).y, 2);

  stage.Disguise(thief, 1);
  EXPECT_TRUE(stage.RunUntil([&] { return thief.BodyCollider().IsEnabled(); }, 1.1));
  EXPECT_TRUE(stage.RunUntil([&] { return stage.enemyCount == 0; }, 15));
  EXPECT_EQ(stage.candyLost, 1);
}

TEST(Doll, IsNoFriendOfTheSoldiers) {
  AllyStage stage;
  DollController& doll = stage.Disguise(stage.Dummy({1, 4}), -1);
  doll.SetSpeedFactor(0);
  // The doll may be gone after the fight, so the Ref is asked first and the loss only if it still
  // exists.
  const Ref there = &doll;
  stage.Soldier(kKnight, {1, 2});
  stage.Run(4);
  EXPECT_TRUE(!there || stage.Lost(*there) > 0);
}

TEST(Doll, TakesItsThiefWithIt) {
  struct Case {
    const char* end;
    std::function<void(DollController&, EnemyController&)> cause;
    int coins, candy;
  };
  // The thief's 8 coins are paid only for a doll that dies by damage; Kill(false) and a destroyed
  // thief bring nothing. A doll that arrives costs one candy, the same as a thief on foot.
  const Case cases[] = {
      {"killed", [](DollController& doll, EnemyController&) { doll.GetDamage(1e6f, nullptr); }, 8, 0},
      {"not by the player", [](DollController& doll, EnemyController&) { doll.Kill(false); }, 0, 0},
      {"thief gone", [](DollController&, EnemyController& thief) { Destroy(&thief.Owner()); }, 0, 0},
      {"arrives", [](DollController&, EnemyController&) {}, 0, 1},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.end);
    AllyStage stage;
    EnemyController& thief = stage.Spawn({0, 0}, {0, 3});
    c.cause(stage.Disguise(thief, -1), thief);
    stage.Run(6);
    EXPECT_TRUE(EnemyGenerator::Instance().EnemyList().empty());
    // Thief and doll are two units for one enemy, so a count of 0 shows that the pair was taken
    // off as often as it was added.
    EXPECT_EQ(stage.enemyCount, 0);
    EXPECT_EQ(stage.Coins(), c.coins);
    EXPECT_EQ(stage.candyLost, c.candy);
  }
}

}  // namespace
}  // namespace game
