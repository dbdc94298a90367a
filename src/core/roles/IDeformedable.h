// Whatever can be squashed.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

class IDeformedable {
 public:
  virtual ~IDeformedable() = default;
  virtual void Deform(Vec3 scale, float duration) = 0;
};

}  // namespace game
