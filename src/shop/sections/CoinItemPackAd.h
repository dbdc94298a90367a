#pragma once

#include "shop/PriceButton.h"
#include "ui/UIView.h"

namespace game {

struct CoinItemAdParams {
  int ItemCount = 0;  // -1: not known
};

// Coins for an ad, once a day.
class CoinItemPackAd : public UIView<CoinItemAdParams> {
 public:
  void Init() override;
  void Refresh() override;

 private:
  void OnBuyBtnClick();
  static void WatchSuccessCallBack(int coins);

  Widget<Text> m_num{this, "Bg/Num"};
  Widget<PriceButton> m_watch{this, "Bg/WatchBtn", {this, &CoinItemPackAd::OnBuyBtnClick}};
  Widget<SceneObject> m_mask{this, "Bg/Mask"};
};

}  // namespace game
