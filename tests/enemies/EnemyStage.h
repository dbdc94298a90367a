// A small map (see MapStage) in a level that only counts, with units on it:
//
//   EnemyStage stage({"S....C"});
//   EnemyController& thief = stage.Spawn({0, 0}, {0, 5});
//   thief.GetDamage(1000, nullptr);
//   EXPECT_EQ(stage.Coins(), 8);
//
// Units that are gone can still be asked what they hold themselves, until the test ends.
#pragma once

#include <functional>

#include "config/EnemyTables.h"
#include "enemies/EnemyController.h"
#include "enemies/behaviour/InternalBlackboardData.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "tests/levelmap/MapStage.h"

namespace game {

class LevelLogic;

struct EnemyStage : MapStage {
  static constexpr int kThief = 1;  // 60 health, 8 coins, mass 1, 0.8 cells a second

  explicit EnemyStage(const std::vector<std::string>& rows, const MapLegend& legend = {});
  ~EnemyStage();

  // Through the generator and without a show. It has taken its first steps when the call returns.
  EnemyController& Spawn(Int2 cell, Int2 goal, int id = kThief);
  // One that stays where it is unless something moves it.
  EnemyController& Stand(Int2 cell, int id = kThief);
  // Changes a row of EnemyInfo for this test. Before anybody is spawned.
  void ChangeKind(int id, const std::function<void(EnemyInfo&)>& change);
  // They are switched off, as nobody answers for the player's settings.
  void ShowEffects();

  LevelLogic& Level() const;
  int Coins() const;  // earned on this stage
  static Vec3 PlaceOf(const EnemyController& unit) { return unit.GetTransform().Position(); }
  Int2 CellOf(const EnemyController& unit) const { return Terrain().Position2GridIndex(PlaceOf(unit)); }

  int enemyCount = 0;  // as a level keeps it
  int candyLost = 0;
  std::vector<EnemyDeathStyle> ends;  // of the thieves that have gone, in order

 private:
  int m_firstCoins = 0;
  std::vector<Ref<EnemyController>> m_spawned;
};

}  // namespace game
