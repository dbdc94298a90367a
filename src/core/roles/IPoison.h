// Whoever can be poisoned. Poisons stack.
#pragma once

#include "core/roles/IAttacker.h"

namespace game {

class IPoison {
 public:
  virtual ~IPoison() = default;
  // BuffDamage is per second, BuffDeceleration the share of its speed that it loses.
  virtual void Poison(float BuffDamage, float BuffDeceleration, float BuffTime, IAttacker* attacker) = 0;
  virtual void StopPoison() = 0;
  virtual bool PoisonState() = 0;
};

}  // namespace game
