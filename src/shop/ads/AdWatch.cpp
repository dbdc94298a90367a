/*
 * Offers the day's rewarded ads, up to AdLimit, and pays for each one watched. Init places a
 * reward for each ad, and Refresh draws the day's count on button and bar. A click goes through
 * ADManager; only a rewarded result reaches WatchSuccessCallBack, which gives a Purchase its goods
 * and the step that registers the ad. Limit, bar and next reward row all follow from WatchedNum.
 */
#include "shop/ads/AdWatch.h"

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "config/ROIGlobalConfig.h"
#include "config/RewardTables.h"
#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "shop/ADManager.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/StrengthHelper.h"
#include "shop/ads/AdRewardItem.h"
#include "shop/traps/TrapPacks.h"
#include "traplab/TrapLabManager.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(AdWatch)

int AdWatch::WatchedNum() {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  return Clamp(GameDataTool::GetROIItemBuyTimes(economy.AdID, ShopHelper::Now(), RefreshType::Day), 0,
               economy.AdLimit);
}

void AdWatch::Init() {
  const bool isFirst = UIParameters().isFirst;
  const char* name = isFirst ? UIViewName::AdRewardItemFirst : UIViewName::AdRewardItem;
  for (int i = 0; i < ROIGlobalConfig::Get().AdLimit; ++i)
    ShopHelper::Place(adrewards.Open(name, mItemRoot, AdRewardItem::Params{i, isFirst}), posList, i);
  Refresh();
}

void AdWatch::Refresh() {
  const int watched = WatchedNum();
  ShopHelper::Write(m_refreshTime, ShopHelper::TimeUntilMidnight());
  m_watchBtn->SetAvailable(ADManager::Instance().HasRewardAD() && watched < ROIGlobalConfig::Get().AdLimit);
  SetProgressState(watched);
}

void AdWatch::SetProgressState(int watched) {
  const int points = static_cast<int>(fillPoint.size());
  // At the limit the bar takes its last point, even when fillPoint has more entries than AdLimit.
  // Below it, 2 watched ads give fillPoint[1], and 0 give an empty bar.
  const int reached = watched >= ROIGlobalConfig::Get().AdLimit ? points : std::min(watched, points);
  mFill->SetFillAmount(reached > 0 ? fillPoint[reached - 1] : 0);
  for (int i = 0; i < ADWATCH_NUM; ++i) rewardState[i]->SetActive(i < watched);
}

void AdWatch::OnWatchBtnClick() {
  if (WatchedNum() >= ROIGlobalConfig::Get().AdLimit) return UIUtilities::ShowTip(" ShopPanel_AD_Limited");
  ADManager::Instance().ShowRewardAD(
      [](bool isRewarded) {
        if (isRewarded) WatchSuccessCallBack();
      },
      ViewName());
}

void AdWatch::WatchSuccessCallBack() {
  Purchase reward{.source = PropComeFromType::Ad, .settle = [] {
                    GameDataTool::SetBuyTimes(ROIGlobalConfig::Get().AdID, 1, ShopHelper::Now(),
                                              RefreshType::Day);
                  }};
  // The ad isn't registered yet, so the count is the index of its row: with 1 watched before, row
  // 1, which the second AdRewardItem shows.
  if (const ADConfig* row = CfgManager::GetTable<ADConfigTable>().GetRecord(WatchedNum())) {
    reward.goods.push_back({row->ItemId, row->ItemCount});
    // The first gift comes on top of the row's own reward, and only with a row that brings the
    // random break tool.
    if (row->ItemId == StrengthHelper::RandomBreakToolID() && GameDataTool::CheckFirstAd())
      reward.goods.push_back(TakeFirstGift());
  }
  reward.Do();
}

// A trap; coins when the player has all that are sold.
Int2 AdWatch::TakeFirstGift() {
  GameDataTool::SetFirstAd(false);
  const int trapID = TrapLabManager::Instance().GetRandomSellTrap();
  if (trapID == -1)
    return {ROIGlobalConfig::Get().CoinItemID, GlobalSetting::Get().FristAdRewardInvertCoinNum};
  TrapPacks::TellOfTrap(trapID, 0);
  return {trapID, 1};
}

}  // namespace game
