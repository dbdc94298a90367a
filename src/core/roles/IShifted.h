// Whatever can be jolted or dragged a little, while it goes on with what it does.
#pragma once

#include "core/roles/IAttacker.h"
#include "engine/base/Math.h"

namespace game {

class IShifted {
 public:
  virtual ~IShifted() = default;
  virtual void Shifted(Vec3 direction, float offset, bool isIgnoreMass, IAttacker* attacker) = 0;
  // Within this fixed step.
  virtual void Shifted(Vec3 offset) = 0;
};

}  // namespace game
