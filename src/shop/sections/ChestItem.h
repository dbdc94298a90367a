/*
 * Describes a chest card whose opener supplies the kind and the price, from which the picture, the
 * purchase and the details all follow.
 */
#pragma once

#include "shop/PriceButton.h"
#include "shop/ShopHelper.h"
#include "ui/UIView.h"

namespace game {

struct ShopChestParams {
  bool isRare = false;
  // In coins; the same number is shown on the button and charged.
  int price = 0;
};

// A chest for coins, which is opened at once.
class ChestItem : public UIView<ShopChestParams> {
 public:
  void Init() override;

 private:
  ItemLook Look() const;
  void OnBuyBtnClick();
  void ShowChestDetail();

  Widget<Image> m_picture{this, "Icon"};
  Widget<Text> m_title{this, "Name"};
  Widget<PriceButton> m_buy{this, "BuyBtn", {this, &ChestItem::OnBuyBtnClick}};
  Widget<Button> m_detail{this, "DetailBtn", {this, &ChestItem::ShowChestDetail}};
};

}  // namespace game
