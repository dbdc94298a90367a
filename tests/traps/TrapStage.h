// A small map (see MapStage) with real thieves (see EnemyStage), and traps on it:
//
//   TrapStage stage({"##X##",
//                    "S...C"});
//   stage.Put(TrapStage::kSpike, {1, 2});
//   EnemyController& thief = stage.Thief({1, 0}, {1, 4});
//   ASSERT_TRUE(stage.RunUntil([&] { return TrapStage::Lost(thief) > 0; }));
//
// Traps that are gone can still be asked what they hold themselves, until the test ends.
#pragma once

#include "tests/enemies/EnemyStage.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

struct TrapStage : EnemyStage {
  static constexpr int kSpike = 1;
  // Where a trap faces, as the map is written. A wall trap's cell is that of its wall.
  static constexpr float kUp = 0, kRight = 90, kDown = 180, kLeft = 270;

  explicit TrapStage(const std::vector<std::string>& rows, const MapLegend& legend = {});
  ~TrapStage();

  // As the player holds it before placing it.
  TrapBase& Hold(int id, Int2 cell, float facing = kUp);
  // It costs nothing, and is ready when the call returns. Throws where it may not stand.
  TrapBase& Put(int id, Int2 cell, float facing = kUp);
  // As the player would. Throws as above.
  void MoveTo(TrapBase& trap, Int2 cell);
  // Changes the values of an id for this test. Before the first such trap is made.
  template <class Config = TrapinfoConfigBase>
  Config& Values(int id) {
    return dynamic_cast<Config&>(SharedConfig(id));
  }
  // By their ids in AdditionalPowerInfo. The traps that stand already go.
  void GivePowers(int kind, const std::vector<int>& powers);

  // Thieves who take a lot: one walks, the other stands still.
  EnemyController& Thief(Int2 cell, Int2 goal, float health = 10000);
  EnemyController& Dummy(Int2 cell, float health = 10000);
  static float Lost(const EnemyController& unit) { return unit.MaxHP() - unit.CurrHP(); }
  static bool IsCooling(const TrapBase& trap);
  // Steps until its next attack begins, and gives the seconds until then; -1 when none comes.
  float NextAttack(const TrapBase& trap, float longest = 10);

  static TrapManager& Traps() { return TrapManager::Instance(); }

 private:
  static TrapinfoConfigBase& SharedConfig(int id);

  std::vector<Ref<TrapBase>> m_traps;
};

}  // namespace game
