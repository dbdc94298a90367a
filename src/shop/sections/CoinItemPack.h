/*
 * Describes the card for one pack of coins.
 */
#pragma once

#include <string>

#include "shop/PriceButton.h"
#include "ui/UIView.h"

namespace game {

struct CoinItemParams {
  // It also picks the sprite, so place 3 loads CoinPackV2_3, and decides which cards are marked.
  int ItemType = 1;  // its place in the section, from 1
  int ItemCount = 0;
  // The price shown and the store purchase both go by this key.
  std::string priceKey;
};

// Coins for money.
class CoinItemPack : public UIView<CoinItemParams> {
 public:
  void Init() override;

 private:
  void SetSpecialItem();
  void OnBuyBtnClick();

  Widget<Image> m_icon{this, "Bg/CoinImg"};
  Widget<Text> m_num{this, "Bg/Num"}, recTxt{this, "Bg/Rec/Text"};
  Widget<PriceButton> m_buy{this, "Bg/Button", {this, &CoinItemPack::OnBuyBtnClick}};
  Widget<SceneObject> rec{this, "Bg/Rec"};
};

}  // namespace game
