#pragma once

#include "shop/PriceButton.h"
#include "ui/UIView.h"

namespace game {

struct BreakToolItemParams {
  int toolsID = 0;
  int ItemCount = 0;
};

// Screwdrivers for one trap, for money, once. Whether they are bought is kept with the day's offers.
class BreakToolItemV2 : public UIView<BreakToolItemParams> {
 public:
  void MoveBg(float x, float y);

  void InitOnce() override;
  void Init() override;

 private:
  void ResfreshCount();
  void OnPressDown();
  void OnBuyBtnClick();
  void OnBuySuccess(const Params& offer);

  Widget<UIRect> m_bg{this, "Bg"};
  Widget<Image> m_icon{this, "Bg/Icon"}, m_fill{this, "Bg/Tool/Bar/Fill"};
  Widget<Text> m_hasCount{this, "Bg/Tool/Held"}, m_gain{this, "Bg/Tool/Gain"};
  Widget<Transform> m_tipArea{this, "Bg/Btn"};
  Widget<SceneObject> m_mask{this, "Bg/Mask"};
  Widget<PriceButton> m_buy{this, "Bg/BuyBtn", {this, &BreakToolItemV2::OnBuyBtnClick}};
};

}  // namespace game
