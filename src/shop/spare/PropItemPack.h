#pragma once

#include "shop/PriceButton.h"
#include "ui/UIView.h"

namespace game {

struct ROIItemConfig;

struct PropItemParams {
  const ROIItemConfig* cfg = nullptr;
};

// A prop with its price. The button leads to the popup that sells it.
class PropItemPack : public UIView<PropItemParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  void OnPressDown();
  void OnBuyBtnClick();

  Widget<Image> m_icon{this, "Bg/Icon"};
  Widget<Text> m_name{this, "Bg/Name"};
  Widget<Transform> m_tipArea{this, "Bg/Btn"};
  Widget<PriceButton> m_buy{this, "Bg/BuyBtn", {this, &PropItemPack::OnBuyBtnClick}};
};

}  // namespace game
