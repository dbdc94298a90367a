// Whatever can be stunned.
#pragma once

#include "core/Game.h"

namespace game {

class IStun {
 public:
  virtual ~IStun() = default;
  virtual void Stun(float duration) = 0;
  virtual void UnStun() = 0;
};

}  // namespace game
