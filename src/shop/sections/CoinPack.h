#pragma once

#include <vector>

#include "shop/sections/ShopItemBase.h"
#include "ui/ChildViews.h"

namespace game {

// The section with coins: a few for an ad, then the packs from the smallest to the largest.
class CoinPack : public ShopItemBase<> {
 public:
  std::vector<Vec2> itemsPos;  // packs beyond these places aren't shown
  FIELDS_EXTENDING(CoinPack, ShopSection, itemsPos)

  // Shows what is on offer now.
  void SetVM();
  void Init() override { SetVM(); }

 private:
  Widget<Transform> m_Content{this, "Bg/ItemContent"};
  ChildViews<> m_items{this};
};

}  // namespace game
