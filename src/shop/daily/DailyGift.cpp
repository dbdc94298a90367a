/*
 * Offers the daily gift by a countdown instead of by the calendar day, using the stamp that
 * DailyPickItemFree::Claim sets.
 */
#include "shop/daily/DailyGift.h"

#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "shop/daily/DailyPickItemFree.h"
#include "ui/TimeFormatHelper.h"

namespace game {

REGISTER_CLASS(DailyGift)

namespace {

int64_t SecondsUntilGift() {
  return GameDataTool::GetResetTimeSeconds(DailyPickItemFree::kStamp, ShopHelper::Now(), 8);
}

}  // namespace

void DailyGift::InitOnce() {
  m_get->OnPress([] {
    // Checked again on the press, as the button shows the state of the last Refresh.
    if (SecondsUntilGift() <= 0) DailyPickItemFree::Claim();
  });
}

void DailyGift::Refresh() {
  const int64_t rest = SecondsUntilGift();
  m_get->SetAvailable(rest <= 0);
  m_red->SetActive(rest <= 0);
  m_countdown->SetActive(rest > 0);
  if (rest > 0) ShopHelper::Write(m_time, TimeFormatHelper::GetTimeRemain(rest));
}

}  // namespace game
