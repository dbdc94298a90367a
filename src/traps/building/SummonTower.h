// The wind-up workshop. So far only what the trap manager calls: the kind itself comes later.
#pragma once

#include "core/GameTypes.h"
#include "traps/TrapBase.h"

namespace game {

class SummonTower : public TrapBase {
 public:
  // Of all towers it is the nearest to this enemy.
  void ProcessEnemyDeath(EnemyController& /*enemy*/, EnemyDeathStyle /*style*/) {}
};

}  // namespace game
