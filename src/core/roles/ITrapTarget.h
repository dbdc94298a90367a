// Whatever decides for itself whether a trap may hit it.
#pragma once

#include "core/Game.h"

namespace game {

class ITrapTarget {
 public:
  virtual ~ITrapTarget() = default;
  // Without isDamage the trap only asks whether it is set off.
  virtual bool IsTarget(int trapID, bool isDamage) = 0;
};

}  // namespace game
