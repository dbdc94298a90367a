/*
 * Draws up to two offers for traps the player holds, keeps them in the saved data and shows them
 * as BreakToolItemV2 cards. Init and Refresh both check the day's stamp, so an open section also
 * changes its offers when the day does.
 */
#include "shop/daily/BreakToolsPackV2.h"

#include "config/ROIGlobalConfig.h"
#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "savedata/ShopRecords.h"
#include "shop/ShopHelper.h"
#include "shop/StrengthHelper.h"
#include "shop/daily/BreakToolItemV2.h"

namespace game {

REGISTER_CLASS(BreakToolsPackV2)

namespace {
constexpr int kToolOffers = 2;
}

void BreakToolsPackV2::Init() {
  const size_t kept = GameDataTool::GetShopBreakToos().size();
  // More than two can be left by BreakToolsPack, which keeps its six in the same place. Such a set
  // is replaced even on the same day.
  if (kept < 1 || kept > kToolOffers || ShopHelper::IsNewDay(kStamp)) RefreshToolItem();
  SetBreakToolItem();
  Refresh();
}

void BreakToolsPackV2::Refresh() {
  ShopHelper::Write(m_restTime, ShopHelper::TimeUntilMidnight());
  if (!ShopHelper::IsNewDay(kStamp)) return;
  RefreshToolItem();
  SetBreakToolItem();
}

void BreakToolsPackV2::RefreshToolItem() {
  ShopHelper::Stamp(kStamp);
  const int held = static_cast<int>(GameDataTool::GetTrapHoldIDs().size());
  // A player with one trap gets one offer.
  GameDataTool::SetShopBreakTools(StrengthHelper::RandomHoldTrapTools(std::min(kToolOffers, held)));
}

void BreakToolsPackV2::SetBreakToolItem() {
  itemViews.Close();
  const std::vector<BreakToolData>& offers = GameDataTool::GetShopBreakToos();
  // The config can lower the number shown, but not raise it above what is kept.
  const int count = std::min(ROIGlobalConfig::Get().BreakToolPackItemCount, static_cast<int>(offers.size()));
  for (int i = 0; i < count; ++i)
    ShopHelper::Place(itemViews.Open(UIViewName::BreakToolItemV2, m_itemRoot,
                                     BreakToolItemV2::Params{offers[i].mToolID, offers[i].mToolCount}),
                      itemsPos, i);
}

}  // namespace game
