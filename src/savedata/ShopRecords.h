// What the shop offers, as the save data keeps it.
#pragma once

#include <string>
#include <vector>

#include "core/Game.h"
#include "engine/base/Reflection.h"
#include "engine/scene/ClassInfo.h"

namespace game {

// A break-up tool on offer.
struct BreakToolData {
  int mToolID = 0;
  int mToolCount = 0;
  bool mIsBought = false;
  FIELDS(BreakToolData, mToolID, mToolCount, mIsBought)
};

// A sale pack.
struct Money_pick {
  CLASS_NAME(Money_pick, "ShopManager+Money_pick")
  std::string des;
  float discount = 0;
  int id = 0;
  std::vector<int> items;
  std::vector<int> itemsCount;
  std::string priceKey;
  FIELDS(Money_pick, des, discount, id, items, itemsCount, priceKey)
};

// One of the day's picks.
struct DailyPickConfig {
  CLASS_NAME(DailyPickConfig, "DailyPick+DailyPickConfig")
  int id = 0;
  int item = 0;
  int count = 0;
  int unit_price = 0;
  FIELDS(DailyPickConfig, id, item, count, unit_price)
};

}  // namespace game
