#pragma once

#include "shop/PriceButton.h"
#include "shop/sections/ShopItemBase.h"

namespace game {

// A section with the same gift as among the day's picks, but every eight hours. Nothing opens it.
class DailyGift : public ShopItemBase<> {
 public:
  void InitOnce() override;
  void Init() override { Refresh(); }
  void Refresh() override;

 private:
  Widget<PriceButton> m_get{this, "Bg/GetBtn"};
  Widget<SceneObject> m_red{this, "Bg/GetBtn/Red"}, m_countdown{this, "Bg/Refresh"};
  Widget<Text> m_time{this, "Bg/Refresh/RefreshTime"};
};

}  // namespace game
