// Gives the player achievements for what happens in levels. So far it only exists: the levels come later.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class AchievementManager : public TMonoSingleton<AchievementManager> {
 public:
  // Once the player's record is there.
  void Init() {}
};

}  // namespace game
