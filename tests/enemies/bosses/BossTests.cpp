/*
 * Follows bosses through their several lives: a hit that empties one life sends the boss leaping
 * to the stage beside the map, where it rests before it drops back and walks on. Most tests use
 * Arena, adjust its row or flags, let the boss walk and then hit it with more than a life can
 * hold. Their waits are sums of leap and rest times, so a change in either moves all the checks
 * after it. The last test plays whole levels instead, with the real rows.
 */
#include <gtest/gtest.h>

#include "enemies/buffs/BuffController.h"
#include "enemies/skills/EnemySkillBase.h"
#include "enemies/skills/EnemySkillController.h"
#include "engine/physics/CapsuleCollider.h"
#include "tests/enemies/bosses/BossStage.h"
#include "tests/level/RunStage.h"

namespace game {
namespace {

constexpr int kOak = 40, kSnowGiant = 54;
// One leap, 3.2 seconds in all, whether to the stage or back. After the first two parts, 1.9, the
// boss is high in the air.
constexpr double kLeapTime = 1.3 + 0.6 + 1.2 + 0.1;

// The cell nearest to the stage is water.
struct Arena : BossStage {
  Arena()
      : BossStage({"~~~~~~~~~~~~~~", "..............", "..............", "..............", "..............",
                   ".............."}) {
    // Without skills nothing delays the walk, so the times can be foretold. A test that wants
    // skills sets them afterwards and before the spawn.
    for (const int id : {kOak, kSnowGiant}) ChangeKind(id, [](EnemyInfo& kind) { kind.SkillID = {}; });
  }
  // The cast throws if the kind isn't a boss. The row is read here, so changes to it have to come
  // earlier.
  BossController& Waiting(int id = kOak) {
    return dynamic_cast<BossController&>(Spawn(row.BornPoint, row.TargetPoint, id));
  }
  // The boss stands still until OnStartMove; the second after it brings it under way.
  BossController& Walking() {
    BossController& boss = Waiting();
    boss.OnStartMove();
    Run(1);
    return boss;
  }
  static bool IsResting(const BossController& boss) { return boss.InternalData().Rest; }
};

TEST(Boss, LeapsToItsStageRestsAndDropsOnAJumpPointAfterEachLife) {
  Arena arena;
  arena.row.JumpPoints = {{4, 6}};
  BossController& boss = arena.Walking();
  for (const float health : {200.0f, 300.0f}) {
    // False means that it lives on. What the 1000 has over the life's health isn't taken from the
    // next one.
    EXPECT_FALSE(boss.GetDamage(1000, nullptr));
    arena.Run(1.9);
    EXPECT_EQ(boss.CurrHP(), health);
    EXPECT_EQ(boss.MaxHP(), health);
    EXPECT_GT(arena.PlaceOf(boss).y, 10);
    EXPECT_FALSE(boss.BodyCollider().IsEnabled());
    // Now 4.7 seconds after the hit: the leap took 3.2 and the rest of 2 isn't over yet.
    arena.Run(kLeapTime - 1.9 + 1.5);
    EXPECT_EQ(arena.PlaceOf(boss), arena.kStage);
    EXPECT_LT(Angle(boss.GetTransform().Forward(), -Vec3::Forward()), 1);
    EXPECT_TRUE(boss.BodyCollider().IsEnabled());
    // Leap, rest and leap make 3.2 + 2 + 3.2 = 8.4 seconds since the hit, so it has just landed.
    arena.Run(0.5 + kLeapTime);
    EXPECT_EQ(arena.CellOf(boss), Int2(4, 6));
    arena.Run(5);
    EXPECT_GT(arena.CellOf(boss).y, 6);
  }
  // Lives lost on the way pay nothing; the reward comes with the last.
  EXPECT_EQ(arena.Coins(), 0);
  EXPECT_TRUE(boss.GetDamage(1000, nullptr));
  arena.Run(1.2);
  EXPECT_FALSE(boss.IsAlive());
  EXPECT_EQ(arena.Coins(), boss.Info().Reward());
  EXPECT_EQ(arena.enemyCount, 0);
}

TEST(Boss, HasTheSkillsOfItsLaterLivesOnlyThenAndDropsAllThatItDoes) {
  constexpr int kSwimmer = 28, kIceFall = 24;
  Arena arena;
  // One list for each life: the first has the ice fall, the second the swimming.
  arena.ChangeKind(kOak, [](EnemyInfo& kind) { kind.SkillID = {{kIceFall}, {kSwimmer}}; });
  auto& iceFall = *SkillConfigManager::GetConfig<EnemySkillConfigBase>(kIceFall);
  iceFall.CoolTime = 0.1f;
  // Losing a life must end even a skill that can't be interrupted.
  iceFall.CanInterrupt = false;
  BossController& boss = arena.Walking();
  const EnemySkillController& skills = boss.skillController();
  // With no such buff the loop doesn't run and the unit drowns. The apply ends with the loop,
  // before the boss is hit.
  const auto swims = [&] {
    bool drowns = true;
    for (IDrownBuff& buff : boss.buffController().ApplyBuff<IDrownBuff>()) drowns = buff.OnDrown();
    return !drowns;
  };
  ASSERT_TRUE(arena.RunUntil([&] { return skills.GetSkill(kIceFall)->isWorking(); }));
  EXPECT_FALSE(swims());
  boss.GetDamage(1000, nullptr);
  arena.Run(1);
  EXPECT_FALSE(skills.GetSkill(kIceFall)->isWorking());
  EXPECT_TRUE(swims());
}

TEST(Boss, CutsALongRestShortOnlyAsTheVeryLastEnemy) {
  for (const auto& [isLastWaveOut, hasCompany] : {std::pair{true, false}, {false, false}, {true, true}}) {
    Arena arena;
    arena.row.RelaxTime = {30, 30};
    arena.isLastWaveOut = isLastWaveOut;
    if (hasCompany) arena.Stand({5, 5});
    BossController& boss = arena.Walking();
    boss.GetDamage(1000, nullptr);
    // That is 8 seconds after the hit, 4.8 of them at rest. A rest cut short still lasts about 5,
    // so it ends within the next 0.4, and only if no wave is to come and nobody else is there.
    arena.Run(kLeapTime + 4.8);
    EXPECT_TRUE(arena.IsResting(boss));
    arena.Run(0.4);
    EXPECT_EQ(arena.IsResting(boss), hasCompany || !isLastWaveOut);
  }
}

TEST(Boss, KilledOutrightIsNotReborn) {
  Arena arena;
  BossController& boss = arena.Walking();
  // Skips the lives that are left, where a hit would take just one.
  boss.Kill(true);
  arena.Run(1.2);
  EXPECT_FALSE(boss.IsAlive());
  EXPECT_EQ(arena.Coins(), boss.Info().Reward());
}

TEST(Boss, CannotBeHeldAndTakesTheCandyOfItsRow) {
  Arena arena;
  // A near goal, set before the spawn, so that the boss arrives within the wait.
  arena.row.TargetPoint = {3, 3};
  BossController& boss = arena.Walking();
  EXPECT_FALSE(boss.Locked(5, nullptr) || boss.Grabbed(&boss.GetTransform(), nullptr) || boss.Inhale() ||
               boss.Enter());
  EXPECT_TRUE(arena.RunUntil([&] { return arena.enemyCount == 0; }, 15));
  EXPECT_EQ(arena.candyLost, 5);
}

// The wall leaves his middle a way.
TEST(Boss, StandsBeforeACushionWallUntilItBreaks) {
  constexpr int kAttack = 1, kCushionWall = 38, kUnbreakable = 13;
  for (const bool hasShield : {false, true}) {
    // The boss walks in row 3 and the wall stands in row 2, so it isn't in the way of his centre,
    // only of his width.
    BossStage stage({"XXXXXXXXXXXXXX", "XXXXXXXXXXXXXX", "..............", ".............."});
    if (hasShield) stage.GivePowers(kCushionWall, {kUnbreakable});
    stage.ChangeKind(kOak, [](EnemyInfo& kind) { kind.SkillID = {{kAttack}}; });
    const Ref<TrapBase> wall = &stage.Put(kCushionWall, {2, 5});
    auto& boss = dynamic_cast<BossController&>(stage.Spawn(stage.row.BornPoint, stage.row.TargetPoint, kOak));
    boss.OnStartMove();
    ASSERT_TRUE(stage.RunUntil([&] { return !wall; }, 60));
    // Checked in the moment the wall falls, before he can walk on: he must have stood short of it
    // all the while.
    EXPECT_LT(stage.PlaceOf(boss).x, stage.Place({2, 5}).x - 0.9f);
    EXPECT_TRUE(stage.RunUntil([&] { return stage.enemyCount == 0; }, 60));
  }
}

TEST(Boss, WithoutAShowOnlyTheSnowGiantSetsOff) {
  for (const int id : {kOak, kSnowGiant}) {
    Arena arena;
    BossController& boss = arena.Waiting(id);
    boss.DisplayTimeline();
    arena.Run(1);
    // A waiting boss stands on the stage, not on its born point. One that set off is no longer
    // exactly there.
    EXPECT_EQ(arena.PlaceOf(boss) == arena.kStage, id == kOak);
  }
}

TEST(Boss, MakesDoWithAMissingOrShortRow) {
  {
    Arena arena;
    arena.hasRow = false;
    BossController& boss = arena.Walking();
    EXPECT_TRUE(arena.Logged("无Boss配置!"));
    EXPECT_EQ(boss.CurrHP(), boss.Info().Config->HealthSet[LevelMode::Easy]);
    // Without a row there is a single life, so the first hit is the last.
    EXPECT_TRUE(boss.GetDamage(1e6f, nullptr));
  }
  Arena arena;
  arena.row.RelaxTime = {};
  BossController& boss = arena.Walking();
  boss.GetDamage(1000, nullptr);
  // Just after the landing, when a boss with a rest time would be resting.
  arena.Run(kLeapTime + 0.1);
  EXPECT_TRUE(arena.Logged("RelaxTime"));
  EXPECT_FALSE(arena.IsResting(boss));
}

class BossLevel : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(Game, BossLevel, testing::Values(108, 305, 405));

TEST_P(BossLevel, IsWonWhenTheBossHasLostItsThreeLives) {
  RunStage stage;
  // Brings the boss out in round 1, and has to be done before the level starts.
  stage.Change<BossCommonConfigTable>([](BossCommonConfig& row) { row.DisplayRound = 1; });
  stage.Play(Format("level {0}\nwait-for round 1 30", GetParam()));
  const Ref<BossController> boss = FindComponent<BossController>();
  ASSERT_TRUE(boss);
  const auto defendUntil = [&](auto condition) {
    return stage.RunUntil(
        [&] {
          // Goes through a copy, since the hits may change the list. The others are struck down at
          // each check, so that only the boss decides the outcome.
          for (const auto& thief : std::vector(EnemyGenerator::Instance().EnemyList()))
            if (thief && thief != boss && thief->IsEnabled()) thief->GetDamage(1e6f, nullptr);
          return condition();
        },
        40);
  };
  const BossCommonConfig& row = *GlobalInfos::Get(LevelLogicAttribute::BossConfig);
  // Where each life begins: the first at the born point, the next two at the jump points. A row
  // with fewer than two of those throws here.
  const Int2 starts[] = {row.BornPoint, row.JumpPoints.at(0), row.JumpPoints.at(1)};
  for (size_t life = 0; life < 3; ++life) {
    SCOPED_TRACE(life);
    const Vec3 start = TerrainManager::Instance().GridIndex2Position(starts[life]);
    const auto wayMade = [&] { return boss ? Distance(boss->GetTransform().Position(), start) : 0; };
    // First wait for the boss to land, then for it to be on its way. A hit in between could fall
    // into the leap or the rest.
    ASSERT_TRUE(defendUntil([&] { return wayMade() < 0.1f; }));
    ASSERT_TRUE(defendUntil([&] { return wayMade() > 2; }));
    EXPECT_EQ(boss->MaxHP(), row.Health[life]);
    EXPECT_EQ(boss->GetDamage(1e6f, nullptr), life == 2);
  }
  stage.Play("wait-for won 30\nexpect candy 6");
}

}  // namespace
}  // namespace game
