/*
 * Fetches the sections, price and version of the wheel, keeps the sections until logout and draws
 * from them by weight. LoadItemData builds the table anew, so a section's slot is its position in
 * tableItemDic. Lookups and draws that find nothing give an empty TableItemConfig, which callers
 * tell by its missing rewards.
 */
#include "shop/wheel/TurnTableManager.h"

#include "core/Chance.h"
#include "core/EventManager_.h"
#include "core/events/AccountEvent.h"
#include "online/ServerError.h"
#include "online/ServerManager.h"
#include "online/messages/ShopMessages.h"
#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "shop/StrengthHelper.h"

namespace game {

REGISTER_CLASS(TurnTableManager)

void TurnTableManager::Init() {
  EventManager_::Instance().AddEventListener<AccountEvent::Logout>({this, &TurnTableManager::ClearManager});
}

void TurnTableManager::ClearManager() {
  tableItemDic.clear();
  ++m_logouts;
}

Task<bool> TurnTableManager::LoadItemData() {
  using Section = wheelData;
  // Taken before the wait and compared after it, or a late answer would refill the table that
  // ClearManager has emptied.
  const int logouts = m_logouts;
  auto call =
      ServerManager::Instance().SendJsonAsync<TurnTableDataGetResponse>(TurnTableDataGetRequest()).OrNone();
  ServerAnswer<TurnTableDataGetResponse> answer = co_await call;
  if (logouts != m_logouts || !answer.success || answer.respond.code != ServerError::SUCCESS) co_return false;

  TurnTable& wheel = answer.respond.data;
  price = wheel.price;
  version = wheel.version;
  tableItemDic.clear();
  // The order decides the slots: display weights 30, 10 and 20 get slots 2, 0 and 1. Equal weights
  // keep the order of the answer.
  std::ranges::stable_sort(wheel.wheel_config_part_dto_list, {}, &Section::display_weight);
  for (const Section& section : wheel.wheel_config_part_dto_list) {
    TableItemConfig slot{GetItemCount(), section.display_weight,
                         ShopHelper::SoundWeight(section.rand_weight)};
    for (const auto& item : section.item_list) {
      // The id is replaced first, because the count is then checked for the new id.
      const int id = StrengthHelper::ReplaceEnergyCrystal(item.id);
      slot.item_Reward.push_back({id, ShopHelper::SoundCount(id, item.count)});
    }
    tableItemDic.push_back(std::move(slot));
  }
  co_return true;
}

TableItemConfig TurnTableManager::GetItemData(int index) const {
  return index >= 0 && index < GetItemCount() ? tableItemDic[index] : TableItemConfig();
}

TableItemConfig TurnTableManager::GetItemDataByKey(int key) const {
  const auto found = std::ranges::find(tableItemDic, key, &TableItemConfig::item_Key);
  return found == tableItemDic.end() ? TableItemConfig() : *found;
}

TableItemConfig TurnTableManager::TakeoutOne() const {
  // The table isn't changed, so ten draws can bring the same section more than once.
  const auto drawn = DrawByWeight(tableItemDic, &TableItemConfig::item_Rate);
  return drawn == tableItemDic.end() ? TableItemConfig() : *drawn;
}

int TurnTableManager::TenDrawPrice() const {
  const auto& values = ShopManager::Instance().GlobalData;
  return values ? values->turnTableTenDrawPrice : ShopHelper::Times(price, 10);
}

}  // namespace game
