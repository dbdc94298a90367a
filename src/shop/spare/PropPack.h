#pragma once

#include "shop/sections/ShopItemBase.h"
#include "ui/ChildViews.h"

namespace game {

// A section with the six props. Nothing opens it.
class PropPack : public ShopItemBase<> {
 public:
  void SetVM();
  void Init() override { SetVM(); }

 private:
  Widget<Transform> m_content{this, "Bg/Content"};
  ChildViews<> m_PropItemPacks{this};
};

}  // namespace game
