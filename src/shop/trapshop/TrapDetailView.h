/*
 * Binds a panel with the icon, type and name on its left and the description, properties and buy
 * button on its right. OnBuyBtnClick gets no arguments, so trapID and cost are the members through
 * which a trap put on show can reach the purchase. Both are 0 at first, and detailTextColor is
 * listed as a field beside those of IUIView.
 */
#pragma once

#include <string>
#include <vector>

#include "shop/PriceButton.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

// The trap that is chosen in the trap shop, with the button that buys it for coins.
class TrapDetailView : public UIView<> {
 public:
  Color detailTextColor;
  FIELDS_EXTENDING(TrapDetailView, IUIView, detailTextColor)

  void Init() override;
  void Refresh() override;

 private:
  void ShowTrap(int index, int key);
  void ShowProperties();
  void ShowDescription(const std::string& key);
  void OnBuyBtnClick();

  Widget<Image> m_icon{this, "Bg/Left/Icon"}, m_typeIcon{this, "Bg/Left/Type/Image"};
  Widget<Text> m_typeText{this, "Bg/Left/Type/Text"}, m_name{this, "Bg/Left/name"};
  Widget<ScrollView> m_descScroll{this, "Bg/Right/Scroll View"};
  Widget<Text> m_desc{this, "Bg/Right/Scroll View/Desc"};
  Widget<Transform> m_propertyRoot{this, "Bg/Right/PropertyRoot"};
  Widget<PriceButton> m_buy{this, "Bg/Right/Bottom/BuyBtn", {this, &TrapDetailView::OnBuyBtnClick}};
  Widget<SceneObject> m_bought{this, "Bg/Right/Bottom/BoughtImg"};
  ChildViews<> detailViews{this};
  int trapID = 0, cost = 0;
};

}  // namespace game
