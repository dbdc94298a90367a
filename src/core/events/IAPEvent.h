// The piggy bank.
#pragma once

#include "core/Game.h"

namespace game {

namespace IAPEvent {

struct OnPiggybankUsed {
  int RewardCoin = 0;
};

}  // namespace IAPEvent

}  // namespace game
