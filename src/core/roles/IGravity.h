// Whatever a gravity field pulls down.
#pragma once

#include "core/Game.h"

namespace game {

class IGravity {
 public:
  virtual ~IGravity() = default;
  // Holds for one fixed step.
  virtual void ApplyGravity(float gravity) = 0;
};

}  // namespace game
