/*
 * Rebuilds the section's cards on each call of SetVM, with the ad card at index 0 and the sorted
 * packs after it.
 */
#include "shop/sections/CoinPack.h"

#include "core/UIViewName.h"
#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "shop/sections/CoinItemPack.h"
#include "shop/sections/CoinItemPackAd.h"

namespace game {

REGISTER_CLASS(CoinPack)

void CoinPack::SetVM() {
  constexpr int kCoinsForAnAd = 20;
  m_items.Close();
  ShopHelper::Place(
      m_items.Open(UIViewName::CoinItemPackAd, m_Content, CoinItemPackAd::Params{kCoinsForAnAd}), itemsPos,
      0);

  std::vector<ItemConig> packs = ShopManager::Instance().GetPackageItemListByCommon();
  // This must come before the sort, which reads Raward[0] of each pack.
  std::erase_if(packs, [](const ItemConig& pack) { return pack.Raward.empty(); });
  std::ranges::stable_sort(packs, {}, [](const ItemConig& pack) { return pack.Raward[0].y; });
  // Index 0 is taken by the ad card, so six positions leave room for five packs, at places 1 to 5.
  for (size_t place = 1; place <= packs.size() && place < itemsPos.size(); ++place) {
    const ItemConig& pack = packs[place - 1];
    const CoinItemPack::Params coins{static_cast<int>(place), pack.Raward[0].y, pack.ShopItemID};
    ShopHelper::Place(m_items.Open(UIViewName::CoinItemPack, m_Content, coins), itemsPos, place);
  }
}

}  // namespace game
