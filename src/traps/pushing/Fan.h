// The desk fan. So far only what the trap manager calls: the kind itself comes later.
#pragma once

#include "traps/TrapBase.h"

namespace game {

class Fan : public TrapBase {
 public:
  // Each frame: ends the wind of every fan at the first other wind.
  static void recutWind() {}
  // When a level ends.
  static void ClearFans() {}
};

}  // namespace game
