// Something in the world that the player can tap.
#pragma once

#include "core/Game.h"

namespace game {

class IClickable {
 public:
  virtual ~IClickable() = default;
  virtual void Click() = 0;
};

}  // namespace game
