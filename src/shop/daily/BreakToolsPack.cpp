/*
 * Keeps a set of tool offers in the saved data and shows them as placed child views. A new day
 * replaces the set, and so does a rewarded ad, which has a stamp of its own. Drawing and showing
 * are separate steps, so new offers need ShowItems to be seen.
 */
#include "shop/daily/BreakToolsPack.h"

#include "config/ROIGlobalConfig.h"
#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "savedata/ShopRecords.h"
#include "shop/ADManager.h"
#include "shop/ShopHelper.h"
#include "shop/StrengthHelper.h"
#include "shop/daily/BreakToolsPackV2.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(BreakToolsPack)

void BreakToolsPack::Init() {
  if (std::ssize(GameDataTool::GetShopBreakToos()) != ROIGlobalConfig::Get().BreakToolPackItemCount)
    RefreshToolItems();
  ShowItems();
  Refresh();
}

void BreakToolsPack::Refresh() {
  ShopHelper::Write(m_restTime, ShopHelper::TimeUntilMidnight());
  // The stamp and the kept offers are shared with BreakToolsPackV2, so a draw by either one counts
  // for both.
  if (!ShopHelper::IsNewDay(BreakToolsPackV2::kStamp)) return;
  RefreshToolItems();
  ShowItems();
}

void BreakToolsPack::RefreshToolItems() {
  ShopHelper::Stamp(BreakToolsPackV2::kStamp);
  GameDataTool::SetShopBreakTools(StrengthHelper::RandomBreakTools(6));
}

void BreakToolsPack::ShowItems() {
  m_ToolsItem.Close();
  const std::vector<BreakToolData>& offers = GameDataTool::GetShopBreakToos();
  for (size_t i = 0; i < offers.size(); ++i) {
    BreakToolItemV2* item =
        m_ToolsItem.Open(UIViewName::BreakToolItemV2, m_itemRoot,
                         BreakToolItemV2::Params{offers[i].mToolID, offers[i].mToolCount});
    ShopHelper::Place(item, itemsPos, i);
    // Shifts the first half: of 6 offers, those at 0, 1 and 2.
    if (item && 2 * i < offers.size()) item->MoveBg(topItemOffset, 0);
  }
}

void BreakToolsPack::OnRefreshBtnClick() {
  constexpr const char* kAdStamp = "BreakTools_AD_Refresh";
  if (!ShopHelper::IsNewDay(kAdStamp)) return UIUtilities::ShowTip("ShopPanel_AD_Limited");
  // The section may be closed when the ad ends. The new offers are kept even then, but not shown.
  const auto finish = [this, self = OpenedView(this)](bool isRewarded) {
    // Without a reward no stamp is set, so the day's turn isn't used up.
    if (!isRewarded) return;
    ShopHelper::Stamp(kAdStamp);
    RefreshToolItems();
    if (self.IsOpen()) ShowItems();
  };
  ADManager::Instance().ShowRewardAD(finish, ViewName());
}

}  // namespace game
