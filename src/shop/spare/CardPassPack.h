#pragma once

#include "shop/PriceButton.h"
#include "shop/sections/ShopItemBase.h"

namespace game {

// A section that sells the card pass for coins. Nothing opens it.
class CardPassPack : public ShopItemBase<> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  void SetButton();
  void OnBuy();
  void BuyCallBack();

  Widget<PriceButton> m_buy{this, "Bg/BuyBtn", {this, &CardPassPack::OnBuy}};
  Widget<SceneObject> m_bought{this, "Bg/Bought"};
  Widget<Button> m_detail{this, "Bg/DetailBtn"};
  int m_passPrice = 0;  // 0 while the server hasn't told it
};

}  // namespace game
