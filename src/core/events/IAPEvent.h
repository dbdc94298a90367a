// Purchases for money.
#pragma once

#include <string>

#include "core/Game.h"

namespace game {

namespace IAPEvent {

struct OnPayCompleted {
  std::string OrderID;
  float Cost = 0;
  std::string CostType;  // the currency
  std::string ItemID;
  int ItemCount = 0;
  bool IsDoubleReward = false;
};

struct OnPiggybankUsed {
  int RewardCoin = 0;
};

}  // namespace IAPEvent

}  // namespace game
