#pragma once

#include <vector>

#include "shop/sections/ShopItemBase.h"
#include "ui/ChildViews.h"

namespace game {

// The section with a free gift and five things for coins, drawn anew each day.
class DailyPick : public ShopItemBase<> {
 public:
  static constexpr int SELL_PICK_COUNT = 5;
  std::vector<Vec2> ItemsPos;  // of the gift, then of the picks
  FIELDS_EXTENDING(DailyPick, ShopSection, ItemsPos)

  // Draws the picks of this day and keeps them with the player's progress.
  static void ResfreshDailyPick();

  void Init() override;
  void Refresh() override;

 private:
  void SetDailyPackItem();

  Widget<Transform> m_content{this, "Bg/Content"};
  Widget<Text> m_restTime{this, "Bg/Refresh/RefreshTime"};
  ChildViews<> m_contentViews{this};
};

}  // namespace game
