#include "shop/ads/AdWatch.h"

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "config/ROIGlobalConfig.h"
#include "config/RewardTables.h"
#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "shop/ADManager.h"
#include "shop/ShopHelper.h"
#include "shop/StrengthHelper.h"
#include "shop/ads/AdRewardItem.h"
#include "shop/traps/TrapPacks.h"
#include "traplab/TrapLabManager.h"
#include "ui/UIUtilities.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

REGISTER_CLASS(AdWatch)

int AdWatch::WatchedNum() {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  return Clamp(GameDataTool::GetROIItemBuyTimes(economy.AdID, ShopHelper::Now(), RefreshType::Day), 0,
               economy.AdLimit);
}

void AdWatch::InitOnce() { m_watchBtn->OnPress({this, &AdWatch::OnWatchBtnClick}); }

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
  if (const ADConfig* reward = CfgManager::GetTable<ADConfigTable>().GetRecord(WatchedNum())) {
    Action then;
    if (reward->ItemId == StrengthHelper::RandomBreakToolID() && GameDataTool::CheckFirstAd())
      then = [trapID = TrapLabManager::Instance().GetRandomSellTrap()] { GrantFirstTrap(trapID); };
    UIUtilities::GetItemAndShow({{reward->ItemId, reward->ItemCount}}, PropComeFromType::Ad, {.cb = then});
  }
  GameDataTool::SetBuyTimes(ROIGlobalConfig::Get().AdID, 1, ShopHelper::Now(), RefreshType::Day);
  UIUtilities::SaveAsyncAndTip();
}

// -1: the player has all that are sold, and gets coins.
void AdWatch::GrantFirstTrap(int trapID) {
  GameDataTool::SetFirstAd(false);
  if (trapID != -1) return TrapPacks::GrantSingleTrap(trapID, 0);
  UIUtilities::GetItemAndShow(
      {{ROIGlobalConfig::Get().CoinItemID, GlobalSetting::Get().FristAdRewardInvertCoinNum}},
      PropComeFromType::Ad);
}

}  // namespace game
