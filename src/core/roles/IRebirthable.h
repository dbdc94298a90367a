// Whoever may get up again when its health is gone.
#pragma once

#include "core/Game.h"

namespace game {

class IRebirthable {
 public:
  virtual ~IRebirthable() = default;
  // True when it lives on.
  virtual bool Rebirth() = 0;
};

}  // namespace game
