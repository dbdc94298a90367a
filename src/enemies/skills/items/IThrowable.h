#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

// What a thief can throw from one place to another.
class IThrowable {
 public:
  virtual ~IThrowable() = default;
  virtual void Throw(Vec3 startPos, Vec3 endPos) = 0;
};

}  // namespace game
