// Whatever can be hurt or broken: units, traps, ice walls.
#pragma once

#include "core/roles/IAttacker.h"

namespace game {

class IDamageable {
 public:
  virtual ~IDamageable() = default;
  virtual float MaxHP() const = 0;
  virtual void SetMaxHP(float health) = 0;
  virtual float CurrHP() const = 0;
  virtual void SetCurrHP(float health) = 0;
  // True when the hit has killed or broken it. The attacker may be none.
  virtual bool GetDamage(float damage, IAttacker* attacker) = 0;
};

}  // namespace game
