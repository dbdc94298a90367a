/*
 * Plays whole lives of units on small maps drawn as text, from spawning to the goal or to another
 * end. EnemyStage builds the map, spawns units through the generator and keeps count of candy
 * lost, coins, living enemies and the manner of each end. A test spawns, interferes, runs time and
 * compares these counts. A Ref to a unit turns empty when the unit is destroyed, which many tests
 * use to wait for its end. In the maps S is the start, C the goal and # a wall.
 */
#include <gtest/gtest.h>

#include "config/CfgManager.h"
#include "core/EventIds.h"
#include "enemies/ComboCalculator.h"
#include "enemies/TrapTestDatabase.h"
#include "enemies/behaviour/Blackboard.h"
#include "enemies/behaviour/KindBlackboardData.h"
#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/CoinRewardBuff.h"
#include "enemies/buffs/WeightAndHealthBuff.h"
#include "engine/physics/CapsuleCollider.h"
#include "level/LevelLogic.h"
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
  // The way is 12 cells long, six legs of 2, and the thief walks 0.8 cells a second: about 15
  // seconds.
  EXPECT_NEAR(Time::Now() - start, 12 / 0.8, 3);
  EXPECT_EQ(stage.candyLost, 1);
  EXPECT_EQ(stage.Coins(), 0);
  EXPECT_EQ(stage.ends, std::vector{EnemyDeathStyle::EnterGoal});
  EXPECT_EQ(stage.enemyCount, 0);
  EXPECT_TRUE(EnemyGenerator::Instance().EnemyList().empty());
}

TEST(Thief, KeepsToTheWayOfItsRoundWhenTheNextIsAnnounced) {
  EnemyStage stage({"S....", ".....", ".....", "....C"});
  int round = 0;
  EventManager::Instance().AddEventListener(LevelLogicEvent_::GetValue_int, [&](int) { return round; });
  // The round at birth may decide the way. It is switched right after spawning, and the cells are
  // noted each time the thief enters another one.
  const auto way = [&](int born, int running) {
    round = born;
    const Ref thief = &stage.Spawn({0, 0}, {3, 4});
    round = running;
    std::vector<Int2> cells;
    const auto isThere = [&] {
      if (thief && (cells.empty() || cells.back() != stage.CellOf(*thief)))
        cells.push_back(stage.CellOf(*thief));
      return !thief;
    };
    EXPECT_TRUE(stage.RunUntil(isThere, 30));
    return cells;
  };
  int changes = 0;
  for (const int born : {1, 2, 3, 4}) {
    const auto own = way(born, born);
    EXPECT_EQ(way(born, born + 1), own);
    // Equal ways would prove little if the round had no influence at all, so at least one pair of
    // neighbouring rounds must differ.
    changes += own != way(born + 1, born + 1);
  }
  EXPECT_GT(changes, 0) << "or nothing has been tried";
}

TEST(Thief, PaysOnceForTheHitThatKillsIt) {
  EnemyStage stage({"S....C"});
  const Ref thief = &stage.Spawn({0, 0}, {0, 5});
  // The thief has 60 health, so 59 leaves it alive with 1. Only the killing hit answers true; a
  // hit on the dead one answers false and pays nothing more.
  EXPECT_FALSE(thief->GetDamage(59, nullptr));
  EXPECT_EQ(stage.Coins(), 0);
  EXPECT_TRUE(thief->GetDamage(1, nullptr));
  EXPECT_FALSE(thief->GetDamage(1, nullptr));
  EXPECT_EQ(stage.Coins(), 8);
  // The body stays for a while after death, hence the wait before it is gone.
  stage.Run(3);
  EXPECT_FALSE(thief);
  EXPECT_EQ(stage.ends, std::vector{EnemyDeathStyle::Explode});
  EXPECT_EQ(stage.enemyCount, 0);
}

TEST(Thief, LeavesNoMemoryBehind) {
  EnemyStage stage({"S....C"});
  // A weak pointer, so that the test itself does not keep the part alive.
  std::weak_ptr<PathfindingAgent> part;
  // The stage's own thieves are kept by it.
  EnemyGenerator::Instance().Generate(
      1, Int2{0, 0}, {0, 5}, [&](EnemyController& thief) { part = thief.InternalData().PathfindingAgent; },
      0);
  // Waits until the unit has really been made; an expired pointer would otherwise prove nothing at
  // the end.
  ASSERT_TRUE(stage.RunUntil([&] { return !part.expired(); }));
  EnemyGenerator::Instance().EnemyList().at(0)->GetDamage(1000, nullptr);
  stage.Run(1);
  EXPECT_TRUE(part.expired());
}

TEST(Thief, PaysForCombosAndBuffs) {
  EnemyStage stage({"S....C"});
  EnemyGenerator::Instance().GlobalCoinBuff.Set(0.3f, -1, "Card");
  EnemyController& thief = stage.Spawn({0, 0}, {0, 5});
  for (int trap = 1; trap <= 3; ++trap) thief.ComboCalc().Calculate({Time::Now(), trap, trap});
  thief.buffController().AddBuff(std::make_shared<CoinRewardBuff>(5, 100));
  thief.GetDamage(1000, nullptr);
  // The basic 8 coins with 0.3 on top make 10.4, which counts as 11; the combo of three traps adds
  // 2 * 2 and the buff its 100.
  EXPECT_EQ(stage.Coins(), 11 + 2 * 2 + 100);
}

TEST(Thief, PaysNothingUnlessThePlayerHasKilledIt) {
  EnemyStage stage({"S....C"});
  stage.Spawn({0, 0}, {0, 5}).Kill(false);
  // This one dies by Kill(true), yet it was generated with the last flag set and pays nothing
  // either.
  EnemyGenerator::Instance().Generate(
      1, Int2{0, 0}, {0, 5}, [](EnemyController& pupil) { pupil.Kill(true); }, 0, true);
  stage.Run(0.2);
  EXPECT_EQ(stage.ends, std::vector(2, EnemyDeathStyle::Other));
  EXPECT_EQ(stage.Coins(), 0);
}

TEST(Thief, EitherTakesCandyOrPays) {
  EnemyStage stage({"S.C"});
  Ref thief = &stage.Spawn({0, 0}, {0, 2});
  // The hit comes while the arrival is being reported. It must fail, or the thief would both take
  // candy and pay.
  EventManager::Instance().AddEventListener(EnemyEvent::EnterTarget,
                                            [&](int) { EXPECT_FALSE(thief->GetDamage(1000, nullptr)); });
  ASSERT_TRUE(stage.RunUntil([&] { return !thief; }));
  EXPECT_EQ(stage.candyLost, 1);
  EXPECT_EQ(stage.Coins(), 0);

  // Burnt in the very step in which it arrives.
  thief = &stage.Spawn({0, 0}, {0, 2});
  // Here the order is reversed: it stands on the goal but burns to death first, so it pays and
  // takes no candy.
  thief->GetTransform().SetPosition(stage.Place({0, 2}));
  thief->Burn(1e6f, 1, nullptr);
  stage.Run(0.2);
  EXPECT_EQ(stage.candyLost, 1);
  EXPECT_EQ(stage.Coins(), 8);
}

TEST(Thief, TurnsIntoItsNextKindWithoutTheLevelSeemingEmpty) {
  EnemyStage stage({"S....C"});
  stage.ChangeKind(2, [](EnemyInfo& row) { row.NextState = 1; });
  stage.Spawn({0, 2}, {0, 5}, 2).GetDamage(1000, nullptr);
  // Asked before the successor has appeared: the count must not drop to 0 in between.
  EXPECT_EQ(stage.enemyCount, 1);
  stage.Run(1);
  const auto& units = EnemyGenerator::Instance().EnemyList();
  ASSERT_EQ(units.size(), 1u);
  EXPECT_EQ(units[0]->Info().ID, 1);
  EXPECT_EQ(stage.CellOf(*units[0]), (Int2{0, 2}));
  EXPECT_TRUE(stage.RunUntil([&] { return stage.candyLost == 1; }));
}

TEST(Thief, HasTheLevelsBuffsUnlessItIsAFriend) {
  EnemyStage stage({"S....C"});
  stage.ChangeKind(2, [](EnemyInfo& row) { row.IsEnemyCamp = false; });
  // Values are percentages of the table's row: health 60 * 1.5 = 90, speed 0.8 * 2 = 1.6, and
  // reward 8 * 1.45 = 11.6, cut to 11.
  stage.Level().EnemyBuffs = {{"Health", 50}, {"Reward", 45}, {"MoveSpeed", 100}, {"Mass", 50}};
  const EnemyInfoTemp& thief = stage.Spawn({0, 0}, {0, 5}).Info();
  EXPECT_FLOAT_EQ(thief.Health, 90);
  EXPECT_FLOAT_EQ(thief.MoveSpeed, 1.6f);
  EXPECT_EQ(thief.Reward(), 11);
  EXPECT_FLOAT_EQ(thief.Mass(), 0.5f);
  EnemyGenerator::Instance().GlobalMassBuff.Set(0.8f, -1, "Card");
  // Mass() is worked out on each call, so a buff set after spawning still counts: 0.5 / 0.8 =
  // 0.625.
  EXPECT_FLOAT_EQ(thief.Mass(), 0.625f);
  const EnemyInfoTemp& ally = stage.Spawn({0, 0}, {0, 5}, 2).Info();
  // A friend keeps the plain values of its row, and it is not counted as an enemy either.
  EXPECT_FLOAT_EQ(ally.Health, 150);
  EXPECT_FLOAT_EQ(ally.mass, 0.8f);
  EXPECT_EQ(stage.enemyCount, 1);
}

TEST(Thief, FindsAnotherWayWhenAWallAppearsRightBeforeIt) {
  EnemyStage stage({"S....C", "#....#"});
  EnemyController& thief = stage.Spawn({0, 0}, {0, 5});
  // Waits for the moment when the cell to be walled up is the very next one on its way. The lower
  // row offers the detour.
  ASSERT_TRUE(stage.RunUntil([&] { return thief.InternalData().NextPosition == stage.Place({0, 3}); }));
  stage.At({0, 3}).SetAsDecorativeWall("DecorativeWall_0");
  EXPECT_TRUE(stage.RunUntil([&] {
    if (thief.IsAlive()) EXPECT_NE(stage.CellOf(thief), (Int2{0, 3}));
    return stage.candyLost == 1;
  }));
}

TEST(Thief, LeapsOutOfAPocketFromWhichNoWayLeadsOn) {
  for (const int width : {1, 2}) {
    // The thief starts in a pocket of two by two cells that walls close off from the rows above.
    EnemyStage stage({"S......C", "........", "#######I", "###..#..", "###..#.."});
    stage.ChangeKind(1, [&](EnemyInfo& row) { row.Grid = width; });
    EnemyController& thief = stage.Spawn({3, 3}, {0, 7});
    // Being in the upper rows is not enough; its collider must be enabled as well.
    const auto isOut = [&] { return stage.CellOf(thief).x < 2 && thief.BodyCollider().IsEnabled(); };
    ASSERT_TRUE(stage.RunUntil(isOut, 5)) << width;
    EXPECT_TRUE(stage.RunUntil([&] { return stage.candyLost == 1; })) << width;
  }
}

TEST(Thief, WaitsBeforeAWallThatHasClosedItsOnlyWay) {
  EnemyStage stage({"S....C"});
  EnemyController& thief = stage.Spawn({0, 0}, {0, 5});
  stage.At({0, 3}).SetAsDecorativeWall("DecorativeWall_0");
  // Long enough to reach the wall several times over. It must neither pass nor vanish, and must
  // set off again once the floor is back.
  stage.Run(10);
  EXPECT_LT(stage.CellOf(thief).y, 3);
  stage.At({0, 3}).SetAsFloor();
  EXPECT_TRUE(stage.RunUntil([&] { return stage.candyLost == 1; }));
}

TEST(Thief, VisitsAllGoalsOfItsRoute) {
  for (const bool isLoop : {false, true}) {
    EnemyStage stage({"S...C"});
    // One route with the number 7: column 3, back to column 0, then the candy in column 4.
    CfgManager::Instance().Store<PathFindingTargetConfigTable>({{7, isLoop, {{0, 3}, {0, 0}, {0, 4}}}});
    // A target with the row -1 names a route by its second number instead of a cell.
    EnemyController& thief = stage.Spawn({0, 1}, {-1, 7});
    for (const int column : {3, 0})
      ASSERT_TRUE(stage.RunUntil([&] { return stage.CellOf(thief).y == column; }));
    EXPECT_EQ(stage.candyLost, 0);
    // From column 0 to the candy it is 4 cells, about 5 seconds. A loop goes on to its first goal
    // again and takes nothing.
    stage.Run(8);
    EXPECT_EQ(stage.candyLost, isLoop ? 0 : 1);
  }
}

TEST(Thief, OfEveryCommonKindFitsALaneOfOneCell) {
  constexpr int kDoll = 1001;  // goes nowhere without a thief in it
  EnemyStage stage({"S.#C", "#..."});
  std::vector<int> kinds;
  // The kinds are gathered first, so that the table is not changed while it is being walked
  // through.
  for (const EnemyInfo& row : CfgManager::GetTable<EnemyInfoTable>())
    if (row.IsEnemyCamp && row.Grid == 1 && row.ID != kDoll) kinds.push_back(row.ID);
  // Without skills nothing but their size and gait decides whether they get through.
  for (const int id : kinds) stage.ChangeKind(id, [](EnemyInfo& row) { row.SkillID = {}; });
  for (const int id : kinds) {
    const Ref thief = &stage.Spawn({0, 0}, {0, 3}, id);
    ASSERT_TRUE(stage.RunUntil([&] { return !thief; }, 20)) << id;
  }
  // Guards against a filter that lets hardly any kind through, which would make the loop above
  // pass without trying much.
  EXPECT_GE(kinds.size(), 25u);
  EXPECT_EQ(stage.candyLost, std::ssize(kinds));
}

TEST(Thief, WhoKeepsEatingStillFitsBetweenWallsThatMeetAtACorner) {
  constexpr int kFerryman = 31;
  EnemyStage stage({"S.#C", "#..."});
  stage.ChangeKind(kFerryman, [](EnemyInfo& row) { row.SkillID = {}; });
  const Ref thief = &stage.Spawn({0, 0}, {0, 3}, kFerryman);
  // Nine meals let it grow; the check on its size below makes sure that it really is large when it
  // meets the corner.
  for (int meal = 0; meal < 9; ++meal)
    thief->buffController().AddBuff(std::make_shared<WeightAndHealthBuff>(WeightAndHealthBuff::Data{0.3f}));
  stage.Run(0.5);
  EXPECT_GT(thief->BodySize(), 1.5f);
  EXPECT_TRUE(stage.RunUntil([&] { return !thief; }, 40));
  EXPECT_EQ(stage.candyLost, 1);
}

TEST(Boss, TakesItsOwnShareOfCandyAndDiesOnce) {
  EnemyStage stage({"S.C"});
  stage.ChangeKind(1, [](EnemyInfo& row) { row.Type = EnemyType::Boss; });
  // The blackboard gets a pointer to this, so it must live as long as the boss uses it. Its Damage
  // replaces the single candy of a common thief.
  const BossCommonConfig config{.Damage = 5};
  stage.Spawn({0, 0}, {0, 2}).blackboard().Get<BossBlackboardData>().BossConfig = &config;
  stage.Run(3);
  EXPECT_EQ(stage.candyLost, 5);

  const Ref boss = &stage.Spawn({0, 0}, {0, 2});
  boss->GetDamage(1000, nullptr);
  // A dead boss is still there after 0.9 seconds and gone after 1.1.
  stage.Run(0.9);
  EXPECT_TRUE(boss);
  stage.Run(0.2);
  EXPECT_FALSE(boss);
}

TEST(Thief, GrowsAgainFromNothingAndSpringsBackFromASquash) {
  EnemyStage stage({"S....C"});
  EnemyController& thief = stage.Stand({0, 2});
  const auto scale = [&] { return thief.GetTransform().LocalScale(); };
  // A size of 0 must not spoil later ones, and 99 is held down to the greatest size, 3.
  thief.SetBodySize(0);
  thief.SetBodySize(99);
  EXPECT_EQ(scale(), Vec3(3, 3, 3));
  thief.SetBodySize(2);
  // The squash multiplies the body size, so the flat axis becomes 2 * 0.2 = 0.4. It still holds in
  // full at 2.3 seconds.
  thief.Deform({1, 1, 0.2f}, 2);
  stage.Run(2.3);
  EXPECT_EQ(scale(), Vec3(2, 2, 0.4f));
  stage.Run(0.3);
  // The spring must end at the new size and not at the 2 from which it started.
  thief.SetBodySize(1);  // while it springs back
  stage.Run(0.3);
  EXPECT_EQ(scale(), Vec3(1, 1, 1));
}

TEST(Thief, WhoDrownsOrFallsDiesOnce) {
  for (const char* edge : {"....~~", "....  "}) {
    EnemyStage stage({"S....C", edge});
    // Spawned right above the water or the gap in the second row.
    EnemyController& thief = stage.Spawn({1, 5}, {0, 5});
    stage.Run(0.3);
    // It is already lost, so even a huge hit must not count as a second death.
    EXPECT_FALSE(thief.GetDamage(1e6f, nullptr)) << edge;
    stage.Run(2.5);
    EXPECT_EQ(stage.ends, std::vector{EnemyDeathStyle::Drown}) << edge;
    EXPECT_EQ(stage.enemyCount, 0) << edge;
  }
}

TEST(Crowd, OnlyWhoHasToGivesWay) {
  struct Case {
    const char* name;
    std::function<void(EnemyController& older, EnemyController& younger)> prepare;
    bool olderMoves, youngerMoves;
  };
  // Which of two overlapping units moves. Between equals the younger yields, and a higher priority
  // turns that round. If the older is larger, both move. A ghost is left out altogether, and
  // beside a unit of mass 0 neither one moves.
  const Case cases[] = {
      {"equals", [](auto&, auto&) {}, false, true},
      {"priority", [](auto&, auto& younger) { younger.CollisionPriority = 1; }, true, false},
      {"sizes", [](auto& older, auto&) { older.SetBodySize(1.5f); }, true, true},
      {"ghost", [](auto&, auto& younger) { younger.IsIgnoreCollision = true; }, false, false},
      {"immovable", [](auto&, auto& younger) { younger.ModifyMass(0); }, false, false},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.name);
    EnemyStage stage({"S....", ".....", "....C"});
    EnemyController& older = stage.Stand({1, 2});
    EnemyController& younger = stage.Stand({1, 3});
    // Much closer than two bodies can stand, so that something has to give.
    const Vec3 first = stage.PlaceOf(older), second = first + Vec3(0.2f, 0, 0.1f);
    younger.GetTransform().SetPosition(second);
    test.prepare(older, younger);
    stage.Run(0.5);
    EXPECT_EQ(stage.PlaceOf(older) != first, test.olderMoves);
    EXPECT_EQ(stage.PlaceOf(younger) != second, test.youngerMoves);
  }
}

// Whatever happens to them, in whatever order.
TEST(Crowd, StaysOutOfWallsAndIsGoneInTheEnd) {
  // The lowest row has both water and a gap, so units can also be pushed to their end there.
  EnemyStage stage({"#########", "S..#....#", "#..#.##.#", "#.......C", "##~## ###"});
  stage.ShowEffects();
  for (int i = 0; i < 40; ++i) {
    stage.Spawn({1, 0}, {3, 8}, 1 + i % 5);
    stage.Run(0.1);
  }
  // Does one random thing to a unit, from a shove to a freeze. The void() drops the result of
  // Locked, since all branches must return nothing.
  const auto bother = [](EnemyController& unit) {
    const Vec2 flat = Random::InsideUnitCircle().Normalized();
    const Vec3 way{flat.x, 0, flat.y};
    switch (Random::Range(0, 9)) {
      case 0:
        return unit.Pushed(way, 2, nullptr);
      case 1:
        return unit.Thrown(unit.GetTransform().Position(), way * 2, 60, nullptr);
      case 2:
        return unit.Shifted(way, 0.5f, false, nullptr);
      case 3:
        return unit.Shoot(nullptr, way, 0.5f, 5, 3, 8);
      case 4:
        return unit.Throw(way, 2, 5, 1, 0, nullptr);
      case 5:
        return unit.Frozen(0.5f, false);
      case 6:
        return unit.Burn(10, 1, nullptr);
      case 7:
        return unit.Fear(2, 1, 0.3f, {2, 2});
      default:
        return void(unit.Locked(0.5f, nullptr));
    }
  };
  const auto& units = EnemyGenerator::Instance().EnemyList();
  // Steps in a row that each unit has spent inside a wall or off the map. Coming free sets it back
  // to 0, so a short passage, such as during a throw, is allowed.
  std::map<int, int> stepsInWall;
  for (int step = 0; step < 3000 && !units.empty(); ++step) {
    // The trouble stops after 600 steps, about 12 seconds; the remaining steps give the survivors
    // time to walk out.
    if (step < 600 && step % 4 == 0)
      bother(*units[static_cast<size_t>(Random::Range(0, static_cast<int>(units.size())))]);
    stage.Step();
    for (const auto& unit : units) {
      // A position that is no longer a number would slip through the check of tiles below.
      ASSERT_TRUE(std::isfinite(stage.PlaceOf(*unit).LengthSquared()));
      const Tile* tile = stage.Terrain().GetTileAt(stage.PlaceOf(*unit));
      int& steps = stepsInWall[unit->InstanceId()];
      steps = !tile || tile->IsWall() ? steps + 1 : 0;
      ASSERT_LT(steps, 50) << "in step " << step << " at " << stage.PlaceOf(*unit).x << ", "
                           << stage.PlaceOf(*unit).y << ", " << stage.PlaceOf(*unit).z;
    }
  }
  EXPECT_EQ(stage.enemyCount, 0);
  // Forty units and forty ends: none is lost without a report, and none ends twice.
  EXPECT_EQ(stage.ends.size(), 40u);
  // Enough of them must still reach the goal, or the walls might have been kept clear by everyone
  // dying early.
  EXPECT_GT(stage.candyLost, 10);
}

TEST(Sandbox, HearsHowLongUnitsWereKeptFromWalking) {
  EnemyStage stage({"S..C"});
  TrapTestDatabase test;
  float held = 0;
  // The event brings the total so far, so the last value replaces the one before.
  test.OnControlTimeChanged.Add([&](float total) { held = total; });
  stage.Spawn({0, 0}, {0, 3}).Stun(2);
  stage.Run(6);
  // A stun of 2 seconds must be reported as such, without the time spent walking afterwards.
  EXPECT_NEAR(held, 2, 0.1);
}

}  // namespace
}  // namespace game
