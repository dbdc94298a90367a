// Whatever can be swallowed.
#pragma once

#include "core/Game.h"

namespace game {

class ISwallow {
 public:
  virtual ~ISwallow() = default;
  // When it dies now, it sinks into the trap that has killed it.
  virtual void Swallow() = 0;
  virtual bool SwallowState() = 0;
};

}  // namespace game
