// Whatever can be thrown in an arc.
#pragma once

#include "core/roles/IAttacker.h"
#include "engine/base/Math.h"

namespace game {

class IThrown {
 public:
  virtual ~IThrown() = default;
  // It leaves at angle degrees and lands at origin + displacement x its mass.
  virtual void Thrown(Vec3 origin, Vec3 displacement, float angle, IAttacker* attacker) = 0;
};

}  // namespace game
