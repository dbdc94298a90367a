// The shop and what is bought there.
#pragma once

#include <string>
#include <vector>

#include "core/Signal.h"
#include "engine/base/Math.h"

namespace game {

namespace UIEvent {

// Messages about opening and closing the shop and about what was bought there. Sale packs carry
// their contents as lists held by value, so a listener can keep a copy. UIEvent.h defines the same
// structs: include one or the other, and change both together.
struct OnOpenShopView {
  std::string FromFlag;
};
struct OnCloseShopView {
  std::string FromFlag;
};
struct OnBuyPropInShop {
  int propID = 0;
};
struct OnBuyMoneySalePack {
  int packID = 0;
  std::string priceKey;
  std::vector<int> itemsID;
  std::vector<int> itemsCount;
};
struct OnBuyDiamondSalePack {
  int packID = 0;
  int price = 0;
  std::vector<int> itemsID;
  std::vector<int> itemsCount;
};
struct OnBuyDailyPick {
  int itemID = 0;
  int itemCount = 0;
};
struct OnBuyTrapsAndItemsPack {
  int packID = 0;
  std::string priceKey;
  std::vector<int> traps;
  std::vector<Int2> items;
};
struct PlayCoinGetEffect : Signal {};
struct OnEnhanceMatlNumChange : Signal {};

}  // namespace UIEvent

}  // namespace game
