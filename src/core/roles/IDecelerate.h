// Whatever can be slowed or frozen.
#pragma once

#include <string_view>

#include "core/Game.h"

namespace game {

class IDecelerate {
 public:
  virtual ~IDecelerate() = default;
  // rate is the speed that remains. The layer "Default" counts toughness; others are factors of their own.
  virtual void Decelerate(float rate, float duration, std::string_view layer) = 0;
  // A duration of -1 lasts until UnFrozen.
  virtual void Frozen(float duration, bool isIgnoreToughness) = 0;
  virtual void UnFrozen() = 0;
};

}  // namespace game
