#pragma once

#include <vector>

#include "shop/sections/ShopItemBase.h"
#include "ui/ChildViews.h"

namespace game {

// The section with screwdrivers for two of the player's traps, drawn anew each day.
class BreakToolsPackV2 : public ShopItemBase<> {
 public:
  static constexpr const char* kStamp = "BreakTools";
  std::vector<Vec2> itemsPos;
  FIELDS_EXTENDING(BreakToolsPackV2, ShopSection, itemsPos)

  void Init() override;
  void Refresh() override;

 private:
  static void RefreshToolItem();
  void SetBreakToolItem();

  Widget<Transform> m_itemRoot{this, "Bg/ItemRoot"};
  Widget<Text> m_restTime{this, "Bg/Refresh/RefreshTime"};
  ChildViews<> itemViews{this};
};

}  // namespace game
