/*
 * Draws the day's picks from the server's list, saves them and shows them after the free gift. The
 * draw sets the day's stamp, which Init and Refresh check before they draw again. The cards are
 * built from the saved picks, so reopening the section on the same day shows the same ones.
 */
#include "shop/daily/DailyPick.h"

#include "core/UIViewName.h"
#include "engine/base/Random.h"
#include "savedata/GameDataTool.h"
#include "savedata/ShopRecords.h"
#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "shop/StrengthHelper.h"
#include "shop/daily/DailyPickItem.h"

namespace game {

REGISTER_CLASS(DailyPick)

namespace {
constexpr const char* kPickStamp = "DailyPick";
}

void DailyPick::ResfreshDailyPick() {
  ShopHelper::Stamp(kPickStamp);
  const std::vector<Daily_pick>& all = ShopManager::Instance().GetAllDailyPick();
  const int known = static_cast<int>(all.size());
  std::vector<DailyPickConfig> picks;
  // No more places are asked for than the list has.
  for (const int place : StrengthHelper::GetRandomNum(std::min(SELL_PICK_COUNT, known), 0, known)) {
    const Daily_pick& pick = all[place];
    const int count = Random::Range(pick.min, pick.max + 1);
    // An entry with this ID stands for a tool still to be chosen, so one for an owned trap takes
    // its place.
    const int item = pick.item == StrengthHelper::RandomBreakToolID()
                         ? StrengthHelper::RandomOneOwnedBreakTool()
                         : pick.item;
    // Entries without an item or a count are dropped, so fewer than five may be kept.
    if (item != 0 && count > 0) picks.push_back({pick.id, item, count, pick.unit_price});
  }
  if (known < SELL_PICK_COUNT)  // all of them, as the server lists them
    std::ranges::stable_sort(
        picks, {}, [&](const auto& pick) { return std::ranges::find(all, pick.id, &Daily_pick::id); });
  GameDataTool::SetDailyPick(std::move(picks));
}

void DailyPick::Init() {
  if (GameDataTool::GetDailyPick().empty() || ShopHelper::IsNewDay(kPickStamp)) ResfreshDailyPick();
  SetDailyPackItem();
  Refresh();
}

void DailyPick::Refresh() {
  ShopHelper::Write(m_restTime, ShopHelper::TimeUntilMidnight());
  if (!ShopHelper::IsNewDay(kPickStamp)) return;
  ResfreshDailyPick();
  SetDailyPackItem();
}

void DailyPick::SetDailyPackItem() {
  m_contentViews.Close();
  // The gift takes position 0, which is why pick i goes to i + 1.
  ShopHelper::Place(m_contentViews.Open(UIViewName::DailyItemFree, m_content), ItemsPos, 0);
  const std::vector<DailyPickConfig>& picks = GameDataTool::GetDailyPick();
  for (size_t i = 0; i < picks.size() && i < SELL_PICK_COUNT; ++i) {
    const DailyPickConfig& pick = picks[i];
    // The card gets the price of the whole pack: 3 at 20 each cost 60.
    const DailyPickItem::Params offer{pick.item, pick.count, ShopHelper::Times(pick.unit_price, pick.count),
                                      pick.id};
    ShopHelper::Place(m_contentViews.Open(UIViewName::DailyItem, m_content, offer), ItemsPos, i + 1);
  }
}

}  // namespace game
