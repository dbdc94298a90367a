#pragma once

#include "shop/PriceButton.h"
#include "shop/ShopManager.h"
#include "shop/sections/ShopItemBase.h"
#include "ui/ChildViews.h"

namespace game {

// A section with the server's pack of the month. Nothing opens it.
class MonthPack : public ShopItemBase<> {
 public:
  // Shows what is on offer now.
  void SetVM();

  void Init() override { SetVM(); }
  void Refresh() override;

 private:
  int AvailableNum() const;
  void OnBuyBtnClick();
  void Grant();

  Widget<Transform> m_itemContent{this, "Bg/ItemContent"};
  Widget<Text> m_restNum{this, "Bg/Limit/RestNum"}, m_timer{this, "Bg/Refresh/RefreshTime"};
  Widget<Text> m_oldPrice{this, "Bg/OldPrice"}, m_rewardCoin{this, "Bg/RewardCoin/Num"};
  Widget<PriceButton> m_buy{this, "Bg/BuyBtn", {this, &MonthPack::OnBuyBtnClick}};
  ChildViews<> m_tiles{this};
  ItemConig m_pack;  // empty while the server hasn't told it, and then it can't be bought
};

}  // namespace game
