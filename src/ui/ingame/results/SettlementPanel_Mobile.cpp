/*
 * Shows the outcome of a won level and leads the player on from it. Init has the view model read
 * the finished level before any text is set from it. ShowAnimation then counts the score up in two
 * parts, stamps the grade, shows the board and starts ShowOther as a routine of its own. That one
 * flies the energy reward to its place, starts a save and only then lets the player continue, and
 * GoOn hands the panel's parameters to the chest panel.
 */
#include "ui/ingame/results/SettlementPanel_Mobile.h"

#include "config/ROIGlobalConfig.h"
#include "core/UIViewName.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "level/LevelManager.h"
#include "shop/PiggybankView.h"
#include "shop/chests/ChestManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/LevelExits.h"
#include "ui/ingame/chests/FinalRewardChestPanel.h"
#include "ui/ingame/results/FinalRewardItem.h"

namespace game {

REGISTER_CLASS(SettlementPanel_Mobile)

void SettlementPanel_Mobile::InitOnce() {
  ResultView::InitOnce();
  BindActiveFrom(*m_helpMode, m_vm->IsHelpMode);
  BindValueFrom(m_factorText, m_vm->LevelModeFactor, [](float factor) { return Format("× {0}", factor); });
}

void SettlementPanel_Mobile::Init() {
  HideBlockBoard();
  // Everything below reads the view model, so it has to be filled first.
  m_vm->GetInfo();
  m_level->SetText(Format("{0}-{1}", m_vm->Chapter.Value(), m_vm->Level.Value()));
  SetTextAndFont(m_mode, "LevelMode_" + ToText(LevelManager::Instance().CurrentLevelMode));
  const int earlier = m_vm->EarlierScore.Value();
  // Without an earlier score the line is hidden, though its text is still set.
  m_earlier->Owner().SetActive(earlier > 0);
  m_earlier->SetText(I18NVM::TextOf("Settlement_Earlier", I18NVM::TextOfNumber(earlier)));
}

void SettlementPanel_Mobile::Clear() {
  ResultView::Clear();
  // ShowOther runs apart from ShowAnimation, so its handle has to be stopped here.
  m_ending.Stop();
}

// The reveal

Routine SettlementPanel_Mobile::ShowAnimation() {
  const int earlier = m_vm->EarlierScore.Value();
  // With 1000 from earlier, 200 for candy and a factor of 2, the candy part counts from 1000 to
  // 1400. A final score of 1700 leaves the last 300 to the coin part.
  const int withCandy = earlier + m_vm->CandyScore.Value() * static_cast<int>(m_vm->LevelModeFactor.Value());
  co_await ShowScore(earlier, {m_factor, m_candy, m_coin});
  co_await CountIn(m_candy, earlier, withCandy);
  co_await RealSeconds(animationParam.ScoreWaitTime);
  co_await CountIn(m_coin, withCandy, m_vm->Score.Value());
  // Not awaited, so it plays during the pause that follows.
  ViewMotions::ScaleTo(m_score->GetTransform(), 1, animationParam.ShowScoreTime / 3);
  co_await RealSeconds(animationParam.ScoreWaitTime);
  co_await StampGrade();
  co_await ShowBoard();
  ShowFinalUI();
  // ShowFinalUI only starts its routine, so the callback doesn't wait for the energy to land.
  if (const Action callBack = UIParameters().callBack) callBack();
}

// The factor swells with the part that it counts for.
Routine SettlementPanel_Mobile::CountIn(WidgetGroup& part, int from, int to) {
  const float seconds = animationParam.ShowScoreTime;
  // Neither scaling is awaited. The swelling runs beside the rolling number, and the return to
  // normal size goes on after this routine has ended.
  ViewMotions::ScaleTo(m_factor->GetTransform(), 1.2f, seconds);
  co_await RollScore(part, from, to);
  ViewMotions::ScaleTo(m_factor->GetTransform(), 1, seconds / 3);
}

// The level has granted the energy already.
Routine SettlementPanel_Mobile::ShowOther() {
  ShowCommunity();
  m_energy.Open(UIViewName::EnergyView, m_healthRoot);
  const auto& economy = ROIGlobalConfig::Get();
  const int energy =
      UIParameters().IsFirst_ ? economy.LevelPassHealth_First : economy.LevelPassHealth_NotFirst;
  const FinalRewardItem::Params reward{
      .item_id = economy.EnergyItemID, .item_count = energy, .isHideName = true};
  Transform& item = m_energyItem.Open(UIViewName::FinalRewardItem, m_healthItemRoot, reward)->GetTransform();
  // Scale and flight take the same time, so awaiting the flight covers both. Unscaled time keeps
  // them moving at a normal pace when game time is slowed or stopped.
  DoScale(item, mTargetScale, mHealthFlyTime, TweenMode::Smooth).SetIsUnscaleTime(true);
  co_await DoTranslate(item, m_healthRoot->Position() + mFlyOffset, mHealthFlyTime, TweenMode::Smooth)
      .SetIsUnscaleTime(true);
  m_arrival->GetInChildren<ParticleSystem>()->Play();
  m_energyItem.Close();
  UIUtilities::SaveAsyncAndTip();
  co_await RealSeconds(ShowContinueDelayTime);
  LetContinue();
}

// The ways on

void SettlementPanel_Mobile::GoOn() {
  // A copy, so the values for the chest panel stay the same whatever the callback does to this
  // view.
  const Params result = UIParameters();
  if (result.callBack) result.callBack();
  UIManager::OpenView<FinalRewardChestPanel>({.rewards = ChestManager::InvertChestReward(result.rewards),
                                              .chestType = result.chestType,
                                              .isEndClickDelay = true,
                                              .CoinSettleInfo_ = result.CoinSettleInfo_,
                                              .DepositeInfo_ = result.DepositeInfo_,
                                              .levelIndex_ = result.LevelIndex,
                                              .IsFirst_ = result.IsFirst_,
                                              .isTranslated_ = result.isTranslated_});
}

void SettlementPanel_Mobile::BackLevelSelect() {
  AudioManager::Instance().PlayAudio(AudioType::Touch1);
  LevelExits::Leave();
}

void SettlementPanel_Mobile::OpenPiggyBankPanel() {
  ShowBlockBoard();
  UIManager::OpenView<PiggybankView>({.isFromSettlementPanel = true});
  AudioManager::Instance().PlayAudio(AudioType::ui_suspend_common);
}

}  // namespace game
