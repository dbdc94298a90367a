// Traps that hold, draw back or bar thieves do so for a while: in the game's own levels every wave gets past
// them, though nobody is hurt.
#include "config/EnemyTables.h"
#include "config/TrapUpgradeConfig.h"
#include "engine/assets/Assets.h"
#include "level/TrapActions.h"
#include "tests/level/RunStage.h"
#include "traps/TrapBase.h"

namespace game {
namespace {

enum { kHook = 16, kNet = 17, kCage = 18, kJar = 19, kCushionWall = 38 };

struct Spot {
  int trap, row, column;
  int turns = 0;
};

struct Gauntlet : RunStage {
  // Each wave brings its share of all kinds.
  void SendEveryKind() {
    constexpr size_t kWaves = 5;
    std::array<std::vector<Int2>, kWaves> shares;
    for (size_t next = 0; const EnemyInfo& row : CfgManager::GetTable<EnemyInfoTable>())
      if (row.Integral > 0) shares[next++ % kWaves].push_back({row.ID, 1});
    Change<EnemyGeneratorInfoTable>([&](EnemyGeneratorInfo& wave) {
      wave.BornSpeed = 1;
      wave.EnemyNum.assign(wave.EnemyNum.size(), {{1, 1}});
      wave.EnemyNum[0] = shares[static_cast<size_t>(wave.Round - 1) % kWaves];
    });
  }

  // Plain thieves, and the boss in the second wave.
  void SendFew() {
    ShortenWaves();
    Change<BossCommonConfigTable>([](BossCommonConfig& boss) { boss.DisplayRound = 2; });
  }

  void Enter(int level, bool isGrown) {
    Play("give passed 405\ngive trap 16\ngive trap 17\ngive trap 38\nchoose 16 17 18 19 38");
    const auto table = Assets::Load<TrapUpgradeConfigTable>(TrapUpgradeConfigTable::kAddress);
    for (const int kind : {kHook, kNet, kCage, kJar, kCushionWall})
      for (const auto& property : table->Get(kind)->Properties)
        GameDataTool::SetTrapPropertyLevel(kind, property.NameI18NKey, isGrown ? 30 : 0);
    Play(Format("level {0}\ngive coins 5000", level));
  }

  // Grown ones are of the highest level too.
  void Place(const std::vector<Spot>& spots, bool isGrown) {
    for (const auto& [trap, row, column, turns] : spots)
      Play(Format("place {0} {1} {2} {3}", trap, row, column, turns));
    for (int i = 0; isGrown && i < 2; ++i)
      for (const Ref<TrapBase>& trap : std::vector(TrapManager::Instance().GetInGameTraps()))
        TrapActions::Upgrade(*trap, true);
  }

  // However many thieves get to the candy.
  bool PlaysToItsEnd() {
    const auto refill = [] {
      if (!Level().IsOver) Level().CurrentHealth = 20;
      return Level().IsOver;
    };
    return RunUntil(refill, 900);
  }
};

TEST(Standstill, NeitherThievesNorBossesAreHeldForGood) {
  struct Case {
    int level;
    bool isForEveryKind, isGrown;
    std::vector<Spot> spots;
  };
  const Case cases[] = {
      // One lane for all
      {102, true, false, {{kHook, 2, 7, 1}, {kJar, 4, 8}, {kCushionWall, 2, 10}, {kCage, 4, 12}}},
      {102,
       true,
       true,
       {{kHook, 2, 7, 1},
        {kHook, 1, 12, 2},
        {kJar, 3, 8},
        {kJar, 4, 8},
        {kCushionWall, 2, 9},
        {kCushionWall, 2, 10},
        {kCage, 3, 12},
        {kCage, 4, 12}}},
      // Who is slowed by one is drawn back by another
      {102, true, true, {{kHook, 1, 4, 2}, {kNet, 4, 4}, {kNet, 5, 4}, {kJar, 6, 6}, {kNet, 6, 7}}},
      // The next wave waits for the last thief
      {107, false, false, {{kCage, 9, 6}}},
      // The walls leave a way, but not for a boss, who is two cells wide
      {108, false, true, {{kCushionWall, 3, 4}, {kJar, 5, 5}, {kJar, 5, 6}, {kHook, 2, 5, 2}}},
      {305, false, true, {{kCushionWall, 2, 3}, {kCushionWall, 3, 5}, {kHook, 1, 4, 2}, {kCage, 5, 4}}},
      {405, false, false, {{kCushionWall, 3, 1}, {kJar, 3, 5}, {kJar, 2, 5}, {kHook, 1, 4, 2}}},
  };
  for (const auto& [level, isForEveryKind, isGrown, spots] : cases) {
    Gauntlet stage;
    isForEveryKind ? stage.SendEveryKind() : stage.SendFew();
    stage.Enter(level, isGrown);
    stage.Place(spots, isGrown);
    EXPECT_TRUE(stage.PlaysToItsEnd())
        << level << ", round " << stage.Level().CurrentRound << ": "
        << EnemyGenerator::Instance().EnemyList().size() << " thieves are left";
  }
}

}  // namespace
}  // namespace game
