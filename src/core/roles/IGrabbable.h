// Whatever can be picked up and carried.
#pragma once

#include "core/roles/IAttacker.h"

namespace game {

class IGrabbable {
 public:
  virtual ~IGrabbable() = default;
  // It stays at grappleTransform until Released. False while something else holds it.
  virtual bool Grabbed(Transform* grappleTransform, IAttacker* attacker) = 0;
  virtual void Released() = 0;
};

}  // namespace game
