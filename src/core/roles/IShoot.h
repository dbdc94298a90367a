// Whatever cannons and slingshots can fire.
#pragma once

#include "core/roles/IAttacker.h"
#include "engine/base/Math.h"

namespace game {

class IShoot {
 public:
  virtual ~IShoot() = default;
  virtual bool CheckShootValidity() = 0;
  // Flies straight ahead, hurts those in its way and shoves them aside by offset.
  virtual void Shoot(IAttacker* attacker, Vec3 dir, float offset, float damage, float distance,
                     float velocity) = 0;
  // Flies head first in an arc and hurts those around where it lands.
  virtual void Shoot(Vec3 target, float velocity, float angle, bool IsIgnoreWall, float damage,
                     float damageRadius, IAttacker* attacker) = 0;
};

}  // namespace game
