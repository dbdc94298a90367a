#pragma once

#include "shop/PriceButton.h"
#include "ui/UIView.h"

namespace game {

struct DailyPickItemParams {
  int itemID = 0;
  int itemCount = 0;
  int Price = 0;  // of all of them
  int DialyPickID = 0;
};

// One of the day's picks, which can be bought once. The view's name is "DailyItem".
class DailyPickItem : public UIView<DailyPickItemParams> {
 public:
  void Init() override;
  void Refresh() override;

 private:
  void SetToolCount();
  void OnBuyBtnClick();
  static void BuyCheckSuccess(const Params& pick);

  Widget<Image> m_icon{this, "Bg/Icon"}, m_toolFill{this, "Bg/Tool/Bar/Fill"};
  Widget<Text> m_name{this, "Bg/Name"}, m_count{this, "Bg/Num"};
  Widget<Text> m_toolsHeld{this, "Bg/Tool/Held"}, m_toolGain{this, "Bg/Tool/Gain"};
  Widget<SceneObject> m_tool{this, "Bg/Tool"}, m_mask{this, "Bg/Mask"};
  Widget<PriceButton> m_buy{this, "Bg/BuyBtn", {this, &DailyPickItem::OnBuyBtnClick}};
};

}  // namespace game
