// Purchases in the shop.
#pragma once

#include "core/Game.h"

namespace game {

namespace ShopEvent {

struct OnTryBuyItem {
  int ID = 0;
  int Count = 0;
  bool IsCoinEnough = false;
  bool IsSuccess = false;
};

}  // namespace ShopEvent

}  // namespace game
