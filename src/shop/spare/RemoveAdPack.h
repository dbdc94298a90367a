#pragma once

#include "shop/PriceButton.h"
#include "shop/sections/ShopItemBase.h"

namespace game {

// A section that sells peace from the ads between pages, for good. A VIP sees how long it lasts without that.
// Nothing opens it.
class RemoveAdPack : public ShopItemBase<> {
 public:
  void InitOnce() override;
  void Init() override { Refresh(); }
  void Refresh() override;

 private:
  static void Grant();

  Widget<Text> m_time{this, "Bg/TimeCount"};
  Widget<PriceButton> m_buy{this, "Bg/buyBtn"};
};

}  // namespace game
