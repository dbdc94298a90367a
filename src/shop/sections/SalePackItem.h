#pragma once

#include <string>
#include <vector>

#include "shop/PriceButton.h"
#include "shop/Purchase.h"
#include "shop/sections/ShopItemBase.h"

namespace game {

struct SalePackParams {
  std::vector<int> itemsID, itemsCount;  // one to three
  bool isCashPack = false;               // for money, once a day; else for coins, once an hour
  std::string priceKey;
  int coinCost = 0;
  float discount = 0;
  int packID = 0;

  std::vector<Int2> Items() const;
  std::string StampKey() const;
  // A pack that begins with a chest or a trap holds nothing else.
  Purchase AsPurchase() const;
};

// The section with a few things at a low price, for a short time. The view's name is "SalePack".
class SalePackItem : public ShopItemBase<SalePackParams> {
 public:
  // What the badge says, and whether that is a discount rather than a multiple of the pack's worth.
  static std::pair<std::string, bool> BadgeOf(float discount);

  void Init() override;
  void Refresh() override;

 private:
  void SetItems();
  void SetButton();
  void SalePackSet();
  void OnBuyBtnClick();
  static void BuySuccessCallBack(const Params& pack);
  static void BuyCheckSuccess(const Params& pack);
  static bool GetPackItems(const Params& pack);

  Widget<Transform> m_itemRoots[3]{{this, "Bg/ItemRoot_1"}, {this, "Bg/ItemRoot_2"}, {this, "Bg/ItemRoot_3"}};
  Widget<Text> m_time{this, "Bg/Time"}, m_itemName{this, "Bg/ItemName"};
  Widget<PriceButton> m_buy{this, "Bg/BuyBtn", {this, &SalePackItem::OnBuyBtnClick}};
  Widget<SceneObject> m_valueBadge{this, "Bg/ValueMultiple"}, m_discountBadge{this, "Bg/Discount"};
  Widget<Text> m_value{this, "Bg/ValueMultiple/num"}, m_discount{this, "Bg/Discount/num"};
};

}  // namespace game
