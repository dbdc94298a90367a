// Whoever can be made to forget where it was going.
#pragma once

#include "core/Game.h"

namespace game {

class IAddled {
 public:
  virtual ~IAddled() = default;
  virtual void Addled() = 0;
};

}  // namespace game
