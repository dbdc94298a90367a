// Whoever can be frightened.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

class IFear {
 public:
  virtual ~IFear() = default;
  // duration is how far it flees, in cells; decelerationRate the speed that it loses; pose where the fright
  // is.
  virtual void Fear(int duration, float buffTime, float decelerationRate, Int2 pose) = 0;
  // Draws a cell to flee to.
  virtual Int2 SetTargetPoint() = 0;
};

}  // namespace game
