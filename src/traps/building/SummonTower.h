// Wind-up Workshop: where a thief is beaten near it, it sends out a walking bomb with its own HP and Damage.
#pragma once

#include "core/GameTypes.h"
#include "traps/TrapBase.h"

namespace game {

struct TrapInfo_SummonTower : TrapinfoConfigBase {
  int EnemyID = 0;
  float Range = 2.5f;
  FIELDS_EXTENDING(TrapInfo_SummonTower, TrapinfoConfigBase, EnemyID, Range)
};

class SummonTower : public TrapBase {
 public:
  // Of all towers it is the nearest to this enemy.
  void ProcessEnemyDeath(EnemyController& enemy, EnemyDeathStyle style);

  void ShowAttackArea(bool enable) override;

 private:
  void Summon(Vec3 place);
};

}  // namespace game
