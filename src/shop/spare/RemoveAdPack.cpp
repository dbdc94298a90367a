/*
 * Offers one store product until a saved flag says that it is owned. InitOnce wires the button a
 * single time; Grant runs as the store's callback, sets the flag when the purchase settles and
 * then opens the reward view, while Refresh reads the flag back.
 */
#include "shop/spare/RemoveAdPack.h"

#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/Store.h"
#include "ui/TimeFormatHelper.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/screens/rewards/GetItemViewV2.h"

namespace game {

REGISTER_CLASS(RemoveAdPack)

void RemoveAdPack::InitOnce() {
  m_buy->OnPress([] { Store::Buy(Store::kRemoveAds, &Grant); });
}

void RemoveAdPack::Refresh() {
  const bool isRemoved = GameDataTool::GetRemoveInsADStatus();
  m_buy->Offer(Store::kRemoveAds, isRemoved);
  // Once the ads are gone for good the label stays hidden, even while a VIP month is still
  // running.
  const bool showsTime = !isRemoved && GameDataTool::CheckMonthVip();
  m_time->Owner().SetActive(showsTime);
  if (showsTime)
    ShopHelper::Write(m_time,
                      I18NVM::TextOf("Month_VIP_LeftTime") + ": " +
                          TimeFormatHelper::GetTimeRemain(GameDataTool::GetVipTime() - ShopHelper::Now()));
}

void RemoveAdPack::Grant() {
  const Purchase purchase{.settle = [] { GameDataTool::SetRemoveInsAdStatus(true); }};
  purchase.Do();
  UIManager::OpenView<GetItemViewV2>({"Prop", "Prop_3002"});
}

}  // namespace game
