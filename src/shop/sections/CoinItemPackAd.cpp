/*
 * Gives coins for a watched ad and shows whether the ad is available. Refresh, the click and the
 * reward all use the one stamp key, which is what ties the reward to the state of the button.
 */
#include "shop/sections/CoinItemPackAd.h"

#include "shop/ADManager.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(CoinItemPackAd)

namespace {
constexpr const char* kAdCoinStamp = "DailyAdCoin";
}

void CoinItemPackAd::Init() {
  m_num->SetText(ToText(UIParameters().ItemCount));
  Refresh();
}

void CoinItemPackAd::Refresh() {
  const bool isAvailable = ShopHelper::IsNewDay(kAdCoinStamp);
  m_watch->SetAvailable(isAvailable);
  m_mask->SetActive(!isAvailable);
}

void CoinItemPackAd::OnBuyBtnClick() {
  const int coins = UIParameters().ItemCount;
  if (coins == -1) return UIUtilities::ShowTip("ShopPanel_NoData");
  // Checked again at the click, because the button's look dates from the last Refresh.
  if (!ShopHelper::IsNewDay(kAdCoinStamp)) return;
  ADManager::Instance().ShowRewardAD(
      [coins](bool isRewarded) {
        // Only the number of coins is captured and the method is static, so the reward doesn't
        // need the card.
        if (isRewarded) WatchSuccessCallBack(coins);
      },
      ViewName());
}

void CoinItemPackAd::WatchSuccessCallBack(int coins) {
  const Purchase reward{.goods = {{ShopManager::Instance().CoinID, coins}},
                        .source = PropComeFromType::Ad,
                        .stamp = kAdCoinStamp};
  reward.Do();
}

}  // namespace game
