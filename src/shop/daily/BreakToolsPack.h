#pragma once

#include <vector>

#include "shop/PriceButton.h"
#include "shop/daily/BreakToolItemV2.h"
#include "shop/sections/ShopItemBase.h"
#include "ui/ChildViews.h"

namespace game {

// A section with six offers of screwdrivers, which an ad draws anew once a day. Nothing opens it.
class BreakToolsPack : public ShopItemBase<> {
 public:
  std::vector<Vec2> itemsPos;
  float topItemOffset = 20;  // by which the upper row is moved to the right
  FIELDS_EXTENDING(BreakToolsPack, ShopSection, itemsPos, topItemOffset)

  void Init() override;
  void Refresh() override;

 private:
  static void RefreshToolItems();
  void ShowItems();
  void OnRefreshBtnClick();

  Widget<Transform> m_itemRoot{this, "Bg/ItemRoot"};
  Widget<Text> m_restTime{this, "Bg/Refresh/RefreshTime"};
  Widget<PriceButton> m_refresh{this, "Bg/RefreshBtn", {this, &BreakToolsPack::OnRefreshBtnClick}};
  ChildViews<BreakToolItemV2> m_ToolsItem{this};
};

}  // namespace game
