/*
 * Offers a pack for money, a limited number of times a month. SetVM keeps a copy of the pack and
 * rebuilds the tiles and prices, then leaves to Refresh what changes with time and purchases.
 * Buying goes through the store to Grant, which records the purchase under the same id and period
 * that AvailableNum reads.
 */
#include "shop/spare/MonthPack.h"

#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/Store.h"
#include "shop/spare/PackItemTile.h"
#include "ui/TimeFormatHelper.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(MonthPack)

void MonthPack::SetVM() {
  m_pack = ShopManager::Instance().GetPackageItemListByType(3);
  // Without this, a second call would add its tiles to the old ones.
  m_tiles.Close();
  for (const auto& [id, count] : m_pack.Raward)
    m_tiles.Open(UIViewName::MonthItemPack, m_itemContent, PackItemParams{id, count});
  // The original price is in hundredths, so 1999 becomes 19.99.
  const float fullPrice = static_cast<float>(m_pack.OriginPrice) / 100;
  ShopHelper::Write(m_oldPrice, "<s>" + Store::FormatPrice(fullPrice) + "</s>");
  // The crossed-out price is shown only if it is higher than the store's.
  m_oldPrice->Owner().SetActive(fullPrice > Store::PriceOf(m_pack.ShopItemID));
  m_buy->SetLabel(Store::PriceText(m_pack.ShopItemID));
  m_rewardCoin->SetText(Format("+{0}", m_pack.FreeGiving));
  Refresh();
}

void MonthPack::Refresh() {
  const int available = AvailableNum();
  ShopHelper::Say(m_restNum, "ShopPanel_RestNum", available, m_pack.BuyLimit);
  ShopHelper::Write(m_timer,
                    TimeFormatHelper::GetTimeRemain(TimeFormatHelper::GetMonthRestSecond(ShopHelper::Now())));
  m_buy->SetAvailable(available >= 1);
}

int MonthPack::AvailableNum() const {
  const int bought = GameDataTool::GetROIItemBuyTimes(ShopManager::Instance().MonthPacketID(),
                                                      ShopHelper::Now(), RefreshType::Month);
  // The result can't fall below zero: a limit of 3 with 1 bought leaves 2, and with 5 bought it
  // gives 5 - 5 = 0.
  return std::max(m_pack.BuyLimit, bought) - bought;
}

void MonthPack::OnBuyBtnClick() {
  if (AvailableNum() < 1) return UIUtilities::ShowTip("ShopPanel_BuyTimeNotEnough");
  Store::Buy(m_pack.ShopItemID, {this, &MonthPack::Grant});
}

void MonthPack::Grant() {
  const ShopManager& shop = ShopManager::Instance();
  Purchase purchase{.goods = m_pack.Raward, .settle = [&shop] {
                      GameDataTool::SetBuyTimes(shop.MonthPacketID(), 1, ShopHelper::Now(),
                                                RefreshType::Month);
                    }};
  // The bonus coins join the purchase's own list, so m_pack stays as it was.
  if (m_pack.FreeGiving > 0) purchase.goods.push_back({shop.CoinID, m_pack.FreeGiving});
  purchase.Do();
  Refresh();
}

}  // namespace game
