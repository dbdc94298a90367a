/*
 * Grants the free coins and crystals and shows whether they are due today. Claim doesn't check
 * that itself: its callers do, since DailyGift uses the same stamp with another interval.
 */
#include "shop/daily/DailyPickItemFree.h"

#include "config/ROIGlobalConfig.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/ShopPanelV2.h"
#include "shop/StrengthHelper.h"

namespace game {

REGISTER_CLASS(DailyPickItemFree)

void DailyPickItemFree::Claim() {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  const Purchase gift{.goods = {{economy.CoinItemID, economy.FreeDailyDiamond},
                                {StrengthHelper::GetCommonStrengthID(), economy.FreeDailyCrystal}},
                      .source = PropComeFromType::Daily,
                      .settle = [] { ShopHelper::Stamp(kStamp); }};
  gift.Do();
}

void DailyPickItemFree::InitOnce() {
  m_claim->OnPress([] {
    if (ShopHelper::IsNewDay(kStamp)) Claim();
  });
}

void DailyPickItemFree::SetButtun() {
  const bool isDue = ShopHelper::IsNewDay(kStamp);
  m_mask->SetActive(!isDue);
  m_claim->Owner().SetActive(isDue);
  m_highlight->SetActive(isDue);
  m_breathing->SetEnabled(isDue);
  // The animator may stop in the middle of a breath, so the scale is put back to one.
  if (!isDue) m_breathing->GetTransform().SetLocalScale(Vec3::One());
  // The shop's own mark for the gift follows this card, if the shop is open.
  if (ShopPanelV2* shop = ShopPanelV2::Opened()) shop->SetDailyPickCanReceive(isDue);
}

}  // namespace game
