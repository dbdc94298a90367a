// The catalogue of the trap shop.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class TrapLabManager : public TMonoSingleton<TrapLabManager> {
 public:
  void Init() {}
};

}  // namespace game
