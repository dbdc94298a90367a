// Whatever can burn.
#pragma once

#include "core/Game.h"

namespace game {

class TrapBase;

class IBurn {
 public:
  virtual ~IBurn() = default;
  // damage is per second. The trap may be none.
  virtual void Burn(float damage, float duration, TrapBase* trap) = 0;
  virtual bool IfBeInBurning() = 0;
  // Raises damage and duration to at least these.
  virtual void ChangeBurnTime(float damage, float duration) = 0;
  virtual void StopBurn() = 0;
};

}  // namespace game
