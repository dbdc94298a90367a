// Adverts that the player may watch for a reward.
#pragma once

#include <functional>
#include <string>

#include "core/TMonoSingleton.h"

namespace game {

class ADManager : public TMonoSingleton<ADManager> {
 public:
  void Init() {}
  // pos: the place in the game that asks. The callback hears whether the player has earned the reward;
  // nothing when there is no advert, which the player is told.
  void ShowRewardAD(std::function<void(bool)> callBack, std::string pos);
};

}  // namespace game
