/*
 * Sells one fixed pack through the store and turns its random entry into actual traps on delivery.
 * Init and OnClickBuy read the row for the button and the product key; GetPackItems, called by the
 * store, reads it again, grants everything in one purchase, announces it and refreshes the shop
 * panel if that is open.
 */
#include "shop/traps/GiftTrapPack.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "config/ROIGlobalConfig.h"
#include "core/EventManager_.h"
#include "core/events/ui/Shop.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/ShopPanelV2.h"
#include "shop/Store.h"
#include "traplab/TrapLabManager.h"
#include "ui/UIUtilities.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(GiftTrapPack)

namespace {

// A missing row becomes a default pack, so callers need no null check and OnClickBuy can go by the
// key alone.
ShopPackInfo GiftPackRow() {
  const ShopPackInfo* row = CfgManager::GetTable<ShopPackInfoTable>().GetRecord(GiftTrapPack::PACK_ID);
  return row ? *row : ShopPackInfo();
}

}  // namespace

void GiftTrapPack::Init() {
  const ShopPackInfo pack = GiftPackRow();
  m_buy->Offer(pack.Price_Key, GameDataTool::CheckBoughtGiftTrap());
  ShopHelper::ShowItems(m_items, pack.Items);
}

void GiftTrapPack::OnClickBuy() {
  const std::string key = GiftPackRow().Price_Key;
  if (key.empty()) return UIUtilities::ShowTip("ShopPanel_NoData");
  Store::Buy(key, &GetPackItems);
}

void GiftTrapPack::GetPackItems() {
  const ShopPackInfo pack = GiftPackRow();
  std::vector<int> traps;
  std::vector<Int2> rewards;
  for (const auto& [id, count] : pack.Items) {
    if (id != RANDOM_TRAP_ID) {
      rewards.push_back({id, count});
      continue;
    }
    traps = TrapLabManager::Instance().GetRandomSellTrap(count);
    // Each trap that could not be drawn is made up for in coins: a count of 3 with one trap
    // returned leaves 2 missing, which adds 2 * 388 = 776.
    if (const int missing = count - static_cast<int>(traps.size()); missing > 0)
      rewards.push_back({ROIGlobalConfig::Get().CoinItemID, missing * TRAP_COIN});
  }
  Purchase purchase{.goods = rewards, .source = PropComeFromType::GiftTrapPack, .settle = [] {
                      GameDataTool::SetBoughtGiftTrap(true);
                    }};
  // The purchase holds its own copy of rewards, so the traps added here don't get into that list
  // and the event below can report the two apart.
  for (const int trap : traps) purchase.goods.push_back({trap, 1});
  purchase.Do();
  EventManager_::Instance().DispatchEvent(
      UIEvent::OnBuyTrapsAndItemsPack{PACK_ID, pack.Price_Key, traps, rewards});
  if (ShopPanelV2* shop = ShopPanelV2::Opened()) shop->ResfreshShopPanel();
}

}  // namespace game
