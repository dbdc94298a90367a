#pragma once

#include <vector>

#include "shop/sections/ShopItemBase.h"
#include "ui/ChildViews.h"

namespace game {

// The section with the two chests.
class ChestPack : public ShopItemBase<> {
 public:
  std::vector<Vec2> chestPos;  // of the normal one and the rare one
  FIELDS_EXTENDING(ChestPack, ShopSection, chestPos)

  void Init() override;

 private:
  Widget<Transform> m_chestRoot{this, "Bg/ChestRoot"};
  ChildViews<> itemViews{this};
};

}  // namespace game
