// Whatever can be held in its place.
#pragma once

#include "core/Game.h"
#include "engine/base/Delegate.h"

namespace game {

class ILockable {
 public:
  virtual ~ILockable() = default;
  // False while something else holds it. A duration of -1 lasts until Unlocked.
  virtual bool Locked(float duration, Delegate<void()> onLockCompleted) = 0;
  virtual void Unlocked() = 0;
};

}  // namespace game
