// Whatever portals carry.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

class IPortable {
 public:
  virtual ~IPortable() = default;
  // None once it is gone.
  virtual Transform* PortableTransform() = 0;
  // False refuses the journey.
  virtual bool Enter() = 0;
  // It has come out of a portal that faces forwardDir, and was turned by rotation on the way.
  virtual void Exit(Vec3 forwardDir, Quat rotation) = 0;
};

}  // namespace game
