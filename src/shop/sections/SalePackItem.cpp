/*
 * Shows a pack that is on sale for a short time and sells it for money or for coins. Init checks
 * the number of items first, because the methods after it index by that number. A click leads to
 * the store or to BuyCheckView, and both ways end in GetPackItems, which makes the purchase and
 * refreshes the shop; the event for that kind of pack is sent only if the purchase succeeded.
 */
#include "shop/sections/SalePackItem.h"

#include "core/EventManager_.h"
#include "core/events/ui/Shop.h"
#include "engine/base/Log.h"
#include "engine/interface/Text.h"
#include "shop/ShopHelper.h"
#include "shop/ShopPanelV2.h"
#include "shop/Store.h"
#include "shop/dialogs/BuyCheckView.h"
#include "ui/TimeFormatHelper.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(SalePackItem)

std::vector<Int2> SalePackParams::Items() const {
  std::vector<Int2> items;
  // Ids and counts are paired by index, so itemsCount must be at least as long as itemsID.
  for (size_t i = 0; i < itemsID.size(); ++i) items.push_back({itemsID[i], itemsCount[i]});
  return items;
}

std::string SalePackParams::StampKey() const {
  // The kind is part of the key, so pack 4 for money and pack 4 for coins have separate stamps:
  // SalePack_money_4 and SalePack_diamond_4.
  return (isCashPack ? "SalePack_money_" : "SalePack_diamond_") + ToText(packID);
}

Purchase SalePackParams::AsPurchase() const {
  // The first id is read without a check, so the pack must hold at least one item.
  const bool isSingle = ShopHelper::IsTrap(itemsID[0]) || itemsID[0] == ShopHelper::kNormalChest ||
                        itemsID[0] == ShopHelper::kRareChest;
  return {.coins = coinCost,
          .purpose = PropCostForType::Discount,
          .goods = isSingle ? std::vector{Items()[0]} : Items(),
          .stamp = StampKey(),
          .isHourly = !isCashPack};
}

// What it shows

void SalePackItem::Init() {
  const size_t count = UIParameters().itemsID.size();
  // Any other count would index outside m_itemRoots in SetItems, so the button is disabled and the
  // rest of the setup is skipped.
  if (count < 1 || count > std::size(m_itemRoots)) {
    Log::Error("salePack Items Count error,1<=count<=3");
    return m_buy->SetAvailable(false);
  }
  // Each size of pack has its own root: two items switch on Bg/ItemRoot_2 and hide the other two.
  for (size_t i = 0; i < std::size(m_itemRoots); ++i) m_itemRoots[i]->Owner().SetActive(i + 1 == count);
  SetItems();
  SetButton();
  SalePackSet();
  Refresh();
}

void SalePackItem::Refresh() {
  const int64_t now = ShopHelper::Now();
  // The same flag sets isHourly in AsPurchase. Change the two together, or the countdown won't
  // match the period of the purchase.
  const int rest = UIParameters().isCashPack ? TimeFormatHelper::GetTodayRestSecond(now)
                                             : TimeFormatHelper::GetHourRestSecond(now);
  ShopHelper::Write(m_time, TimeFormatHelper::GetTimeRemain(rest));
}

void SalePackItem::SetItems() {
  const Params& pack = UIParameters();
  const size_t count = pack.itemsID.size();
  ShopHelper::ShowItems(m_itemRoots[count - 1], pack.Items());
  ShopHelper::Say(m_itemName, count > 1 ? "TrapLab_TrapPack" : ItemLook::Of(pack.itemsID[0]).nameKey);
}

void SalePackItem::SetButton() {
  const Params& pack = UIParameters();
  const bool isBought = !pack.AsPurchase().IsOnOffer();
  m_buy->Offer(pack.priceKey, isBought);
  if (!isBought && !pack.isCashPack) m_buy->SetCoins(pack.coinCost);
}

std::pair<std::string, bool> SalePackItem::BadgeOf(float discount) {
  // The discount is a fraction: 0.25 is shown as 25%, while 0.5 gives 1 / 0.5 and is shown as 2X.
  // The multiple is cut, not rounded, so 0.4 also gives 2X. Zero takes this branch and never
  // reaches the division.
  if (static_cast<double>(discount) < 0.4) return {ToText(discount * 100) + "%", true};
  return {ToText(std::trunc(1 / discount)) + "X", false};
}

void SalePackItem::SalePackSet() {
  const auto [text, isDiscount] = BadgeOf(UIParameters().discount);
  m_discountBadge->SetActive(isDiscount);
  m_valueBadge->SetActive(!isDiscount);
  (isDiscount ? m_discount : m_value)->SetText(text);
}

// Buying. The row is built anew by it, so these keep a copy of the pack and leave the section alone.

void SalePackItem::OnBuyBtnClick() {
  const Params pack = UIParameters();
  // Checked again at the click, since the button was set when the section opened and the pack may
  // have been bought since.
  if (!pack.AsPurchase().IsOnOffer()) return;
  if (pack.isCashPack) return Store::Buy(pack.priceKey, [pack] { BuySuccessCallBack(pack); });
  const int first = pack.itemsID[0];
  const bool isTrap = ShopHelper::IsTrap(first);
  BuyCheckView::Ask(isTrap ? 0 : first, ItemLook::Of(first), isTrap ? 0 : pack.itemsCount[0], pack.coinCost,
                    [pack] { BuyCheckSuccess(pack); });
}

void SalePackItem::BuySuccessCallBack(const Params& pack) {
  if (GetPackItems(pack))
    EventManager_::Instance().DispatchEvent(
        UIEvent::OnBuyMoneySalePack{pack.packID, pack.priceKey, pack.itemsID, pack.itemsCount});
}

void SalePackItem::BuyCheckSuccess(const Params& pack) {
  if (!GetPackItems(pack)) return UIUtilities::ShowTip("Pop_CoinNotEnough_title");
  EventManager_::Instance().DispatchEvent(
      UIEvent::OnBuyDiamondSalePack{pack.packID, pack.coinCost, pack.itemsID, pack.itemsCount});
}

bool SalePackItem::GetPackItems(const Params& pack) {
  const bool isBought = pack.AsPurchase().Do();
  // The shop is refreshed whether or not the purchase went through, and only after Do, so that it
  // shows the state the purchase left. There is nothing to refresh if the shop isn't open.
  if (ShopPanelV2* shop = ShopPanelV2::Opened()) shop->ResfreshShopPanel();
  return isBought;
}

}  // namespace game
