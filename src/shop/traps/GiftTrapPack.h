#pragma once

#include "shop/PriceButton.h"
#include "shop/sections/ShopItemBase.h"

namespace game {

// The section with a pack that can be bought once: traps that the player lacks, and more.
class GiftTrapPack : public ShopItemBase<> {
 public:
  static constexpr int PACK_ID = 7100, RANDOM_TRAP_ID = 7001;
  static constexpr int TRAP_COIN = 388;  // for each trap, when the player has them all

  void Init() override;

 private:
  void OnClickBuy();
  static void GetPackItems();

  Widget<PriceButton> m_buy{this, "Bg/BuyBtn", {this, &GiftTrapPack::OnClickBuy}};
  Widget<Transform> m_items{this, "Bg/Items"};
};

}  // namespace game
