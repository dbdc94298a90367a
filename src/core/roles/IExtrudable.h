// Whatever can be pressed flat against a wall.
#pragma once

#include "core/roles/IAttacker.h"
#include "engine/base/Math.h"

namespace game {

class IExtrudable {
 public:
  virtual ~IExtrudable() = default;
  virtual void Extruding(Vec3 direction, float damage, float duration, IAttacker* attacker) = 0;
};

}  // namespace game
