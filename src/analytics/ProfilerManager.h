// Tells the analytics service what happens in the game.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class ProfilerManager : public TMonoSingleton<ProfilerManager> {
 public:
  void Init() {}
  // What it has to know of the economy.
  void InitROIData() {}
};

}  // namespace game
