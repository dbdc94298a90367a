#pragma once

#include "core/TMonoSingleton.h"

namespace game {

// What surrounds the level.
class EnvironmentManager : public TSceneSingleton<EnvironmentManager> {
 public:
  static inline float Gravity = 10;  // units per second squared
};

}  // namespace game
