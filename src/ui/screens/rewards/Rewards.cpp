#include "ui/screens/rewards/Rewards.h"

#include <deque>

#include "config/CfgManager.h"
#include "config/ROIGlobalConfig.h"
#include "config/TrapGrowthTables.h"
#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "shop/StrengthHelper.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/screens/rewards/GetItemView.h"

namespace game::UIUtilities {

namespace {

// One after another; the callback comes after the last one.
void ShowGetUI(std::deque<GetItemView::Params> popups, Action cb) {
  if (popups.empty()) return;
  GetItemView::Params first = std::move(popups.front());
  popups.pop_front();
  const Action next = popups.empty() ? std::move(cb) : Action([popups, cb] { ShowGetUI(popups, cb); });
  UIManager::OpenView(UIViewName::GetItemView, std::move(first), {.closed = next});
}

// Those that can't be had any more, since the player has ever gained that many, become coins.
std::vector<Int2> ExchangeTools(int tool, int count, bool& isTranslated) {
  const auto* setting = CfgManager::GetTable<TrapEnhanceGlobalSettingTable>().GetRecord("EnhanceSetting");
  if (!setting) return {{tool, count}};
  const int room = setting->BreakToolTotalLimit - GameDataTool::GetTrapBreakUpToolCountByToolID(tool);
  const int kept = Clamp(count, 0, std::max(0, room));
  isTranslated = room <= 0;
  std::vector<Int2> items;
  const int coins = (count - kept) * setting->BreakUpToolToCoin;
  if (coins > 0) items.push_back({ROIGlobalConfig::Get().CoinItemID, coins});
  if (kept > 0) items.push_back({tool, kept});
  return items;
}

}  // namespace

std::vector<Int2> GetTrueItem(int id, int count, bool& isTranslated, bool isOwnedTrapToolFirst) {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  isTranslated = false;
  if (id == economy.RandomLowCrystal) return StrengthHelper::RandomMultipleLowCrystal(count);
  if (id == economy.RandomHighCrystal) return StrengthHelper::RandomMultipleHighCrystal(count);
  if (CheckIsBreakUpTool(id)) return ExchangeTools(id, count, isTranslated);
  if (id != economy.RandomBreakToolID) return {{id, count}};

  std::vector<Int2> items;
  for (int i = 0; i < count; ++i) {
    const int tool = isOwnedTrapToolFirst ? StrengthHelper::RandomOneOwnedBreakTool()
                                          : StrengthHelper::RandomOneBreakTool();
    if (tool == 0) break;
    bool isCoins = false;
    for (const Int2 item : ExchangeTools(tool, 1, isCoins)) items.push_back(item);
    isTranslated |= isCoins;
  }
  return items;
}

void GetItemAndShow(const std::vector<Int2>& rewards, PropComeFromType fromType, RewardOptions options) {
  GetItemView::Params items{.ItemScale = options.itemScale}, tools = items, coins = items;
  const int coinID = ROIGlobalConfig::Get().CoinItemID;
  for (const auto& [id, count] : rewards) {
    bool isTranslated = false;
    for (const auto& [trueID, trueCount] :
         GetTrueItem(id, count, isTranslated, options.isOwnedTrapToolFirst)) {
      if (trueID == coinID) {
        GameDataTool::AddCoin(trueCount, fromType);
        coins.m_ItemInfoDic[trueID] += trueCount;
        continue;
      }
      GameDataTool::ModifyROIItemCount(trueID, trueCount, fromType, PropCostForType::Null);
      const bool isApart = options.areToolsApart && CheckIsBreakUpTool(trueID);
      (isApart ? tools : items).m_ItemInfoDic[trueID] += trueCount;
    }
    coins.ShowTranslatedInfo |= isTranslated;
    tools.ShowTranslatedInfo |= isTranslated;
  }
  std::deque<GetItemView::Params> popups;
  for (GetItemView::Params* popup : {&items, &tools, &coins})
    if (!popup->m_ItemInfoDic.empty()) popups.push_back(std::move(*popup));
  ShowGetUI(std::move(popups), options.cb);
}

void GetRemoveAdShow(PropComeFromType fromType) {
  constexpr int kCoins = 300;
  const int coinID = ROIGlobalConfig::Get().CoinItemID;
  const std::string notice = I18NVM::TextOf("RemoveADCost");
  UIManager::OpenView(UIViewName::GetItemView,
                      GetItemView::Params{.m_ItemInfoDic = {{coinID, kCoins}}, .Notice = notice});
  GameDataTool::ModifyROIItemCount(coinID, kCoins, fromType, PropCostForType::Null);
}

}  // namespace game::UIUtilities
