// The lucky wheel.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class TurnTableManager : public TMonoSingleton<TurnTableManager> {
 public:
  void Init() {}
};

}  // namespace game
