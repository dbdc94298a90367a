/*
 * Shows a button while the level waits between waves, and on a click sends the event that starts
 * the next round. NextWaveVM reads the state of the level, and NextWave reacts to the changed
 * values: BtnActive shows or hides the button with the view of coming enemies, ShowReward the
 * coins and ShowLabel the text. Init puts everything into the hidden state, from which a new wait
 * counts as a change.
 */
#include "ui/ingame/hud/NextWave.h"

#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/events/LevelLogicEvent.h"
#include "fx/VibrationManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "ui/UIAnimation.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/binding/ViewModelManager.h"

namespace game {

REGISTER_CLASS(NextWaveVM)
REGISTER_CLASS(NextWave)

void NextWaveVM::UpdateProperties() {
  Progress = GlobalInfos::Get(LevelLogicAttribute::EnemyGenerateProgressRound);
  const auto& level = LevelManager::Instance().Logic;
  // A level that is over or won no longer counts as waiting, whatever the interval attribute says.
  const bool isOver = GlobalInfos::Get(LevelLogicAttribute::IsOver) || (level && level->IsWon());
  IsInGenerateInterval = !isOver && GlobalInfos::Get(LevelLogicAttribute::IsInGenerateInterval);
  // Uses the value set on the line above, so the reward drops to 0 with the end of the wait.
  Reward = level && IsInGenerateInterval.Value() ? level->GetJumpCoinRewardCount() : 0;
  IsNoEnemyInScene = GlobalInfos::Get(LevelLogicAttribute::EnemyTotalCount) == 0;
  IsNoTutorial =
      !UIManager::FindSeen(UIViewName::DialogTipView) && !UIManager::FindSeen(UIViewName::NoClickMaskView);
}

void NextWave::InitOnce() {
  BindFilledFrom(m_progress, nextWaveVM->Progress);
  BindActiveFrom(*m_hand, nextWaveVM->IsNoEnemyInScene, nextWaveVM->IsNoTutorial, true);
  nextWaveVM->IsInGenerateInterval.OnValueChanged(this, &NextWave::BtnActive);
  nextWaveVM->Reward.OnValueChanged(this, &NextWave::ShowReward);
  // The player may change it while the level waits.
  ViewModelManager::GetViewModel<I18NVM>().Language.OnValueChanged(this, &NextWave::ShowLabel);
  OnClick(*m_btn, [] {
    // The button may still be clickable when the level has just ended.
    if (GlobalInfos::Get(LevelLogicAttribute::IsOver)) return;
    VibrationManager::Vibrate(VibrateType::Medium);
    EventManager_::Instance().DispatchEvent<LevelLogicEvent::GotoNextRound>();
  });
}

// Hidden, until the next look at the level finds that it waits.
void NextWave::Init() {
  // Setting this to false may make BtnActive begin a pop-out, which is why the tweens are stopped
  // afterwards and the final state is then set directly.
  nextWaveVM->IsInGenerateInterval = false;
  StopAllTweenImmediately(m_root);
  m_btn->SetInteractable(false);
  m_root->Owner().SetActive(false);
}

void NextWave::Clear() { UIManager::CloseView(m_enemyInfo); }

void NextWave::ShowReward(int, int coins) {
  m_reward->SetActive(coins > 0);
  m_rewardText->SetText(Format("+{0}", coins));
}

void NextWave::ShowLabel() {
  const int round = GlobalInfos::Get(LevelLogicAttribute::CurrentRound);
  const bool isLast = round == GlobalInfos::Get(LevelLogicAttribute::TotalRound);
  // Both texts must say the same. The first round is tested before the last, so a level with a
  // single round shows the start label.
  for (Text* label : {m_backText.Get(), m_foreText.Get()})
    SetTextAndFont(*label, round == 1 ? "PreparationView_Start"
                           : isLast   ? "GamingPanel_LastWave"
                                      : "GamingPanel_NextWave");
}

void NextWave::BtnActive(bool, bool isWaiting) {
  // Done in both directions: a new wait opens a fresh view, and the end of one leaves none behind.
  UIManager::CloseView(m_enemyInfo);
  m_btn->SetInteractable(isWaiting);
  if (!isWaiting) {
    // The root stays active until the pop-out has finished, or the animation would not be seen.
    UIAnimation::PopOut(m_root, 0.15f, TweenMode::Parabola).OnCompleted([this] {
      m_root->Owner().SetActive(false);
    });
    return;
  }
  ShowLabel();
  m_root->Owner().SetActive(true);
  UIAnimation::PopIn(m_root, 0.15f, TweenMode::Parabola);
  m_enemyInfo =
      UIManager::OpenView(UIViewName::EnemyGenerateInfoViewV2, ViewOptions{.parent = m_generateInfoContent});
}

}  // namespace game
