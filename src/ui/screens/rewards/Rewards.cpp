/*
 * Applies rewards to the save data first and keeps their display as a separate step. GiveItems
 * tries each entry as a chest, then as a trap, and otherwise lets GetTrueItem turn it into
 * countable items. What is to be seen gathers in one Gifts, the save follows, and the returned
 * action passes the Gifts to Show. Show then works through the popups one by one and ends with the
 * chests or, if there are none, with the traps.
 */
#include "ui/screens/rewards/Rewards.h"

#include <deque>

#include "config/CfgManager.h"
#include "config/ROIGlobalConfig.h"
#include "config/TrapGrowthTables.h"
#include "config/TrapTables.h"
#include "core/UIViewName.h"
#include "engine/base/Log.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "shop/StrengthHelper.h"
#include "shop/chests/ChestManager.h"
#include "shop/traps/TrapPacks.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/rewards/GetItemView.h"

namespace game::UIUtilities {

namespace {

// What has been given and is still to be shown.
struct Gifts {
  std::deque<GetItemView::Params> popups;
  std::vector<ChestInfoAndRewards> chests;
  std::vector<int> traps;
};

// One after another; the callback comes after the last one.
void Show(Gifts gifts, Action cb) {
  // The front popup is moved out and popped before the callback copies gifts, so the next call
  // sees a shorter queue and the chain comes to an end. The callback holds copies because this
  // call has long returned when the view closes.
  if (!gifts.popups.empty()) {
    GetItemView::Params first = std::move(gifts.popups.front());
    gifts.popups.pop_front();
    UIManager::OpenView(UIViewName::GetItemView, std::move(first),
                        {.closed = [gifts, cb] { Show(gifts, cb); }});
  } else if (!gifts.chests.empty()) {
    // The traps go along with the chests, so this branch ends the chain and the one below doesn't
    // run as well.
    ChestManager::Instance().ShowChestOpen(gifts.chests, gifts.traps, std::move(cb));
  } else {
    TrapPacks::UnLockTraps(gifts.traps, std::move(cb));
  }
}

// False means that the id is no chest and the caller has to try something else. The results are
// appended, since one reward list may hold several chest entries.
bool GiveChests(int id, int count, Gifts& gifts) {
  if (id != ShopHelper::kNormalChest && id != ShopHelper::kRareChest) return false;
  const ChestType type = id == ShopHelper::kRareChest ? ChestType::ShopRare : ChestType::ShopNormal;
  const auto [chests, traps] =
      ChestManager::Instance().OpenMultipleChestDontShow(type, ShopHelper::SoundCount(id, count));
  gifts.chests.insert(gifts.chests.end(), chests.begin(), chests.end());
  gifts.traps.insert(gifts.traps.end(), traps.begin(), traps.end());
  return true;
}

// True means that the id is in the trap range, even if nothing was given because the trap has no
// record or is owned already. Otherwise the caller would go on to count it as an ordinary item.
bool GiveTrap(int id, Gifts& gifts) {
  if (!ShopHelper::IsTrap(id)) return false;
  if (!CfgManager::GetTable<TrapInfoTable>().GetRecord(id)) {
    Log::Error("[Reward] there is no trap {0}", id);
  } else if (!GameDataTool::HasTrap(id)) {
    GameDataTool::AddNewTrap(id);
    gifts.traps.push_back(id);
  }
  return true;
}

// Those that can't be had any more, since the player has ever gained that many, become coins.
std::vector<Int2> ExchangeTools(int tool, int count, bool& isTranslated) {
  const auto* setting = CfgManager::GetTable<TrapEnhanceGlobalSettingTable>().GetRecord("EnhanceSetting");
  // Without the setting there is no rate of exchange, so the tools are passed on in full and
  // isTranslated keeps the caller's value.
  if (!setting) return {{tool, count}};
  // With a count of 5 and room for 3, 3 tools are kept and 2 are paid out at the coin rate.
  // isTranslated stays false then; it turns true only when there is no room at all.
  const int kept = Clamp(count, 0, GameDataTool::GetTrapBreakUpToolRoom(tool));
  isTranslated = GameDataTool::GetTrapBreakUpToolRoom(tool) == 0;
  std::vector<Int2> items;
  const int coins = (count - kept) * setting->BreakUpToolToCoin;
  // Entries of zero are left out, so the result can hold coins, tools, both or nothing.
  if (coins > 0) items.push_back({ROIGlobalConfig::Get().CoinItemID, coins});
  if (kept > 0) items.push_back({tool, kept});
  return items;
}

}  // namespace

std::vector<Int2> GetTrueItem(int id, int count, bool& isTranslated, bool isOwnedTrapToolFirst) {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  // Reset here because only the tool branches below write it.
  isTranslated = false;
  if (id == economy.RandomLowCrystal) return StrengthHelper::RandomMultipleLowCrystal(count);
  if (id == economy.RandomHighCrystal) return StrengthHelper::RandomMultipleHighCrystal(count);
  if (CheckIsBreakUpTool(id)) return ExchangeTools(id, count, isTranslated);
  // Ordinary ids pass through unchanged as a single entry.
  if (id != economy.RandomBreakToolID) return {{id, count}};

  std::vector<Int2> items;
  for (int i = 0; i < count; ++i) {
    const int tool = isOwnedTrapToolFirst ? StrengthHelper::RandomOneOwnedBreakTool()
                                          : StrengthHelper::RandomOneBreakTool();
    // 0 stands for no tool drawn; the remaining draws are given up too, so the list may be shorter
    // than count.
    if (tool == 0) break;
    bool isCoins = false;
    for (const Int2 item : ExchangeTools(tool, 1, isCoins)) items.push_back(item);
    // ExchangeTools overwrites its flag on each call, so every draw gets its own and they are
    // joined here. One draw that became coins is enough to mark the whole entry.
    isTranslated |= isCoins;
  }
  return items;
}

Action GiveItems(const std::vector<Int2>& rewards, PropComeFromType fromType, RewardOptions options) {
  Gifts gifts;
  // The two copies are taken while the popup is still empty, so all three start with the same item
  // scale.
  GetItemView::Params items{.ItemScale = options.itemScale}, tools = items, coins = items;
  const int coinID = ROIGlobalConfig::Get().CoinItemID;
  for (const auto& [id, count] : rewards) {
    // A chest or trap is finished here and must not reach the item count below. The order matters
    // only in that GiveTrap isn't asked about an id that was a chest.
    if (GiveChests(id, count, gifts) || GiveTrap(id, gifts)) continue;
    bool isTranslated = false;
    for (const auto& [trueID, trueCount] :
         GetTrueItem(id, count, isTranslated, options.isOwnedTrapToolFirst)) {
      if (trueID == coinID)
        GameDataTool::AddCoin(trueCount, fromType);
      else
        GameDataTool::ModifyROIItemCount(trueID, trueCount, fromType, PropCostForType::Null);
      // Adding with += merges entries of the same id: two entries of 50 coins show as a single
      // 100.
      const bool isApart = options.areToolsApart && CheckIsBreakUpTool(trueID);
      (trueID == coinID ? coins : isApart ? tools : items).m_ItemInfoDic[trueID] += trueCount;
    }
    // Both popups get the mark, since an exchange may leave its result in either. An entry without
    // an exchange doesn't clear it again.
    coins.ShowTranslatedInfo |= isTranslated;
    tools.ShowTranslatedInfo |= isTranslated;
  }
  // This order is the order of display: items, tools, coins. Empty popups are dropped here, so
  // Show never opens one without content.
  for (GetItemView::Params* popup : {&items, &tools, &coins})
    if (!popup->m_ItemInfoDic.empty()) gifts.popups.push_back(std::move(*popup));
  // Saved before the action is handed back, so the reward holds even if the caller never runs it.
  SaveAndTip();
  return [gifts, cb = std::move(options.cb)] { Show(gifts, cb); };
}

void GetItemAndShow(const std::vector<Int2>& rewards, PropComeFromType fromType, RewardOptions options) {
  // The last pair of brackets runs the returned action at once. With an empty list there is no
  // save, and options.cb isn't called either.
  if (!rewards.empty()) GiveItems(rewards, fromType, std::move(options))();
}

void GetRemoveAdShow(PropComeFromType fromType) {
  constexpr int kCoins = 300;
  GameDataTool::AddCoin(kCoins, fromType);
  SaveAndTip();
  UIManager::OpenView<GetItemView>({.m_ItemInfoDic = {{ROIGlobalConfig::Get().CoinItemID, kCoins}},
                                    .Notice = I18NVM::TextOf("RemoveADCost")});
}

}  // namespace game::UIUtilities
