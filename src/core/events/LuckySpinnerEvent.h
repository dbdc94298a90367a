// The lucky wheel.
#pragma once

#include <vector>

#include "core/Game.h"
#include "core/GameTypes.h"

namespace game {

namespace LuckySpinnerEvent {

struct GetReward {
  int CostType = 0;
  std::vector<TurnTableStruct> Rewards;
};

}  // namespace LuckySpinnerEvent

}  // namespace game
