/*
 * Holds the level still while it offers coins, and lets go in Clear. An ad goes through
 * WatchSuccessCallBack, which puts GiveCoins between two events; a VIP's button calls GiveCoins
 * directly. Both ways set m_isWatched, which Clear passes to the opener's feedback.
 */
#include "shop/ads/GamingAdPopUp.h"

#include "core/EventManager_.h"
#include "core/events/CoinBagEvent.h"
#include "core/events/LevelLogicEvent.h"
#include "core/events/ui/Props.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ADManager.h"
#include "shop/ShopManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(GamingAdPopUp)

void GamingAdPopUp::Init() {
  m_pause = LevelManager::Instance().HoldStill("ADShow");
  EventManager_::Instance().DispatchEvent(UIEvent::OnInGameAdsPropPopup{});
  const auto& values = ShopManager::Instance().GlobalData;
  m_coinNum = values ? values->gameAdCoins : 100;
  m_coinNumText->SetText(ToText(m_coinNum));
  m_isWatched = false;
  const bool isVip = GameDataTool::CheckMonthVip();
  m_vipBtn->Owner().SetActive(isVip);
  m_adBtn->Owner().SetActive(!isVip);
}

void GamingAdPopUp::Clear() {
  // Told before the hold is released, so this view still holds the level while feedback runs.
  if (const auto feedback = UIParameters().feedback) feedback(m_isWatched);
  m_pause.Release();
}

// Not while the reward of an ad is still to come.
void GamingAdPopUp::Leave() {
  if (!ADManager::Instance().WatingAd_) CloseSelf();
}

void GamingAdPopUp::OnAdWatchBtnClick() {
  ADManager::Instance().ShowRewardADFor(*this, [this] { WatchSuccessCallBack(); });
}

void GamingAdPopUp::WatchSuccessCallBack() {
  EventManager_::Instance().DispatchEvent(UIEvent::OnGetInGameAdsProp{});
  GiveCoins();
  EventManager_::Instance().DispatchEvent(CoinBagEvent::CoinBag_Gain{});
}

// The level's panel lets them fly.
void GamingAdPopUp::GiveCoins() {
  // The flag is set as it is read, so a second tap or a late ad result adds no coins.
  if (std::exchange(m_isWatched, true)) return;
  LevelManager::Instance().GiveCoinsForGood(m_coinNum);
  EventManager_::Instance().DispatchEvent(LevelLogicEvent::OnAdCoinReward{m_root->Position(), m_coinNum});
  CloseSelf();
}

}  // namespace game
