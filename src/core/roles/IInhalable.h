// Whatever tubes suck in and spit out.
#pragma once

#include "core/roles/IAttacker.h"
#include "engine/base/Math.h"

namespace game {

class IInhalable {
 public:
  virtual ~IInhalable() = default;
  // None once it is gone.
  virtual Transform* InhalableTransform() = 0;
  // False refuses; otherwise it stands still until Throw.
  virtual bool Inhale() = 0;
  virtual void Throw(Vec3 dir, float distance, float damage, float damageRange, float velocity,
                     IAttacker* attacker) = 0;
};

}  // namespace game
