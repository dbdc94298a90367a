// Whatever slides when it is pushed.
#pragma once

#include "core/roles/IAttacker.h"
#include "engine/base/Math.h"

namespace game {

class IPushed {
 public:
  virtual ~IPushed() = default;
  virtual void Pushed(Vec3 direction, float offset, IAttacker* attacker) = 0;
  // The share of a blow by something large that it takes: what is hard to move is hard to hurt.
  virtual float BlowShare() const { return 1; }
};

}  // namespace game
