/*
 * Offers a revive for coins or an ad when a level is about to be lost, or lets the player give up.
 * Init sets the texts and the price, the slides bring the panel in, and Refresh keeps it from
 * taking clicks at first. Coins and ad both lead to Success and giving up leads to Close;
 * m_isDecided lets just one of these through for each opening. Success revives first and settles
 * the payment and the records afterwards.
 */
#include "ui/ingame/results/CandyLostPanel.h"

#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/events/ui/Props.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "online/ServerManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ADManager.h"
#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "shop/counters/CoinView.h"
#include "ui/UIManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(CandyLostPanel)

void CandyLostPanel::InitOnce() {
  m_emojiOriginPosX = m_emoji->GetTransform().LocalPosition().x;
  m_bgOriginPosX = m_bgCG->GetTransform().LocalPosition().x;
}

void CandyLostPanel::Init() {
  m_openedAt = Time::UnscaledNow();
  const Params& offer = UIParameters();
  // Has to be reset before the Close below, which would otherwise return at once when the panel is
  // opened again.
  m_isDecided = false;
  m_emoji->SetAlpha(0);
  m_bgCG->SetAlpha(0);
  const auto* rules = GlobalInfos::Get(LevelLogicAttribute::LevelPassSetting);
  const bool isCrowd = rules && rules->FailCondition == GameFailCondition::EnemyCountLimit;
  SetTextAndFont(m_title, isCrowd ? "Revive_Title_Crowd" : "Revive_Title");
  SetTextAndFont(m_content, isCrowd ? "Revive_Content_Crowd" : "Revive_AdReward_Content");
  // With 1 revive used of 1 there's no chance left, and the level is given up without an offer.
  // With 1 of 2 the offer stands and the count reads 1/2.
  if (offer.ReviveCount >= offer.ReviveCountChanceNum) return Close();

  const int price = ShopManager::Instance().GetItemPrice(ROIGlobalConfig::Get().RestartID, 1);
  m_restartCost->SetText(price < 0 ? "–" : ToText(price));
  m_coins.Open(UIViewName::CoinView, m_coinRoot);
  SetUsingFont(m_countTip)
      .SetText(Format("({0}:{1}/{2})", I18NVM::TextOf("FailPanel_Restart"), offer.ReviveCount,
                      offer.ReviveCountChanceNum));
  m_countTip->Owner().SetActive(offer.ReviveCountChanceNum > 1);
  const bool isVip = GameDataTool::CheckMonthVip();
  m_vipBtn->Owner().SetActive(isVip);
  m_adBtn->Owner().SetActive(!isVip);
  m_vipTip->SetActive(!isVip);
}

// It opens amid the fight: a click that was meant for a trap decides nothing.
void CandyLostPanel::Refresh() {
  constexpr float kTimeToSeeIt = 1;
  // At 0.8 seconds clicks don't count yet, at 1.1 they do. Unscaled time keeps this running even
  // if the game's time is stopped.
  m_bgCG->SetBlocksPointer(Time::UnscaledNow() - m_openedAt > kTimeToSeeIt);
}

Routine CandyLostPanel::ShowAnimation() {
  ViewMotions::SlideIn(m_emoji, m_emojiOriginPosX, -200);
  co_await ViewMotions::SlideIn(m_bgCG, m_bgOriginPosX, 200);
}

Routine CandyLostPanel::HideAnimation() {
  ViewMotions::Fade(m_emoji, 0, 0.2f);
  ViewMotions::Fade(m_bgCG, 0, 0.2f);
  co_await NextFrame();
}

void CandyLostPanel::UseCoin() {
  if (m_isDecided) return;
  // Just checks that the purchase could be made; the coins are taken in Success.
  if (!ShopManager::Instance().CheckBuyValidity(ROIGlobalConfig::Get().RestartID, 1))
    return UIUtilities::CoinNotEnoughTip("revive");
  Success(Revive::Coins);
  AudioManager::Instance().PlayAudio(AudioType::ui_pay_diamond);
}

void CandyLostPanel::UseAd() {
  if (m_isDecided) return;
  // Starting an ad decides nothing by itself: m_isDecided is set when the reward arrives.
  ADManager::Instance().ShowRewardADFor(*this, [this] { Success(Revive::Ad); });
}

void CandyLostPanel::Close() {
  if (std::exchange(m_isDecided, true)) return;
  if (const Action giveUp = UIParameters().OnFail) giveUp();
  CloseSelf();
}

void CandyLostPanel::Success(Revive type) {
  if (std::exchange(m_isDecided, true)) return;
  if (const Action revive = UIParameters().OnSuccess) revive();
  CloseSelf();
  // The second chance goes through the books like any item.
  constexpr PropComeFromType kSources[] = {PropComeFromType::Ad, PropComeFromType::CoinBuy,
                                           PropComeFromType::VIP};
  const int item = ROIGlobalConfig::Get().RestartID;
  // Only now: if the game ended before the level was stored, the coins would be gone for nothing.
  if (type == Revive::Coins) ShopManager::Instance().BuyItem(item, 1);
  GameDataTool::SetBuyTimes(item, 1, ShopHelper::Now(), RefreshType::Day);
  // The cast ties the order of kSources to Revive's values. Together with the next line the count
  // ends where it was, as in 2, 3, 2, with both steps given their own reason.
  GameDataTool::ModifyROIItemCount(item, 1, kSources[static_cast<int>(type)], PropCostForType::Null);
  GameDataTool::ModifyROIItemCount(item, -1, PropComeFromType::Null, PropCostForType::InGame);
  EventManager_::Instance().DispatchEvent(UIEvent::OnUseRevive{.Type = static_cast<int>(type)});
}

}  // namespace game
