// Whoever can be sent back for a while.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

class IBackPoint {
 public:
  virtual ~IBackPoint() = default;
  virtual void BackPoint(Int2 Target, float BackTime) = 0;
};

}  // namespace game
