#include "ui/ingame/results/SettlementPanel_Mobile.h"

#include "config/ROIGlobalConfig.h"
#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "level/LevelManager.h"
#include "online/ServerManager.h"
#include "savedata/GameDataTool.h"
#include "shop/PiggybankView.h"
#include "shop/chests/ChestManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/LevelExits.h"
#include "ui/ingame/chests/FinalRewardChestPanel.h"
#include "ui/ingame/results/FinalRewardItem.h"
#include "ui/ingame/results/RankItem.h"
#include "ui/ingame/results/SettlementSteps.h"
#include "ui/ingame/results/SettlementVM.h"

namespace game {

REGISTER_CLASS(SettlementPanel_Mobile)

SettlementPanel_Mobile::SettlementPanel_Mobile() : m_vm(this, "") {}

void SettlementPanel_Mobile::InitOnce() {
  BindActiveFrom(*m_helpMode, m_vm->IsHelpMode);
  BindSpriteFrom(m_grade, m_vm->GradeIcon);
  BindValueFrom(m_coinText, m_vm->CoinCount);
  BindValueFrom(m_factorText, m_vm->LevelModeFactor, [](float factor) { return Format("× {0}", factor); });
  BindValueFrom(m_candyText, m_vm->CandyScore);
  BindActiveFrom(*m_wait, m_vm->IsWaitingRankInfo);
  BindActiveFrom(*m_board, m_vm->IsWaitingRankInfo, true);
  OnClick(*m_continueBtn, {this, &SettlementPanel_Mobile::Continue});
  OnClick(*m_community, [] { ServerManager::Instance().OpenLink("Discord"); });
  m_leftHomeX = m_left->GetTransform().LocalPosition().x;
  m_rightHomeX = m_right->GetTransform().LocalPosition().x;
  m_vm->RankBoard.OnValueChanged(this, &SettlementPanel_Mobile::onRankBoardChanged);
  m_vm->SelfRank.OnValueChanged(this, &SettlementPanel_Mobile::onSelfRankChanged);
}

void SettlementPanel_Mobile::Init() {
  canContinue = m_isCupsPlaceShown = false;
  ViewMotions::StopPulse(m_continue);
  HideBlockBoard();
  AudioManager::Instance().PlayAudio(AudioType::settlement_BGM);
  m_vm->GetInfo();
  m_level->SetText(Format("{0}-{1}", m_vm->Chapter.Value(), m_vm->Level.Value()));
  SetTextAndFont(m_mode, "LevelMode_" + ToText(LevelManager::Instance().CurrentLevelMode));
  const int earlier = m_vm->EarlierScore.Value();
  m_earlier->Owner().SetActive(earlier > 0);
  m_earlier->SetText(I18NVM::TextOf("Settlement_Earlier", earlier));
  m_leftDown->SetAlpha(0);
  m_community->SetInteractable(false);
}

void SettlementPanel_Mobile::Clear() {
  m_ending.Stop();
  ViewMotions::StopPulse(m_continue);
}

// The reveal

Routine SettlementPanel_Mobile::ShowAnimation() {
  co_await ShowScoreBlock();
  const int earlier = m_vm->EarlierScore.Value();
  const int withCandy = earlier + m_vm->CandyScore.Value() * static_cast<int>(m_vm->LevelModeFactor.Value());
  co_await RollScore(m_candy, earlier, withCandy);
  co_await RollScore(m_coin, withCandy, m_vm->Score.Value());
  co_await StampGrade();
  co_await ShowBoard();
  m_isCupsPlaceShown = true;
  StampCupOnceKnown();
  ShowFinalUI();
  if (const Action callBack = UIParameters().callBack) callBack();
}

Routine SettlementPanel_Mobile::ShowScoreBlock() {
  for (const auto* part : {&m_cup, &m_cupNew, &m_left, &m_right, &m_levelRoot, &m_factor, &m_candy, &m_coin})
    (*part)->SetAlpha(0);
  TransformExt::SetLocalPositionX(m_left->GetTransform(), 0);
  TransformExt::SetLocalPositionX(m_right->GetTransform(), 0);
  m_left->GetTransform().SetLocalScale(Vec3::One() * 1.4f);
  m_grade->GetTransform().SetLocalScale(Vec3::One() * 1.4f);
  m_grade->SetAlpha(0);
  m_score->SetText(ToText(m_vm->EarlierScore.Value()));
  ViewMotions::Fade(m_left, 1, animationParam.ShowLeftTime);
  co_await ViewMotions::ScaleTo(m_left->GetTransform(), 1, animationParam.ShowLeftTime);
  ViewMotions::ScaleTo(m_score->GetTransform(), 1.3f, animationParam.ShowScoreTime);
  co_await ViewMotions::SlideIn(m_factor, m_subInfoOriginX, 200, animationParam.ShowSubInfoTime);
  co_await ViewMotions::SlideIn(m_candy, m_subInfoOriginX, 200, animationParam.ShowSubInfoTime);
  co_await ViewMotions::SlideIn(m_coin, m_subInfoOriginX, 200, animationParam.ShowSubInfoTime);
}

// The part and the factor swell while they are counted in.
Routine SettlementPanel_Mobile::RollScore(WidgetGroup* part, int from, int to) {
  const float seconds = animationParam.ShowScoreTime;
  ViewMotions::ScaleTo(part->GetTransform(), 1.2f, seconds);
  ViewMotions::ScaleTo(m_factor->GetTransform(), 1.2f, seconds);
  co_await DoNumberRoll(m_score, from, to, seconds).SetIsUnscaleTime(true);
  ViewMotions::ScaleTo(part->GetTransform(), 1, seconds / 3);
  ViewMotions::ScaleTo(m_factor->GetTransform(), 1, seconds / 3);
  if (part == m_coin) ViewMotions::ScaleTo(m_score->GetTransform(), 1, seconds / 3);
  co_await RealSeconds(animationParam.ScoreWaitTime);
}

Routine SettlementPanel_Mobile::StampGrade() {
  DoAlpha(*m_grade, 1, animationParam.GradeShowTime, TweenMode::Smooth).SetIsUnscaleTime(true);
  co_await ViewMotions::ScaleTo(m_grade->GetTransform(), 1.7f, animationParam.GradeShowTime);
  co_await ViewMotions::ScaleTo(m_grade->GetTransform(), 1, animationParam.GradeFallTime);
  co_await RealSeconds(animationParam.CoinWaitTime);
}

Tween SettlementPanel_Mobile::ShowBoard() {
  const float seconds = animationParam.MoveTime;
  AudioManager::Instance().PlayAudio(AudioType::ui_settlement_whoosh);
  ViewMotions::Fade(m_levelRoot, 1, seconds);
  ViewMotions::SlideTo(m_left->GetTransform(), m_leftHomeX, seconds);
  return ViewMotions::SlideIn(m_right, m_rightHomeX, -m_rightHomeX, seconds);
}

// The server may answer before or after the cup's place is in sight.
void SettlementPanel_Mobile::StampCupOnceKnown() {
  if (m_isCupsPlaceShown && m_vm->Cup != 0)
    StartRoutine(
        SettlementSteps::StampCup(m_cupImage.Get(), m_vm->Cup, m_vm->IsCupNew, animationParam.ShowCupTime));
}

// The level has granted the energy already.
Routine SettlementPanel_Mobile::ShowOther() {
  ViewMotions::Fade(m_leftDown, 1, animationParam.MoveTime);
  m_community->SetInteractable(true);
  m_energy.Open(UIViewName::EnergyView, m_healthRoot);
  const auto& economy = ROIGlobalConfig::Get();
  const int energy =
      UIParameters().IsFirst_ ? economy.LevelPassHealth_First : economy.LevelPassHealth_NotFirst;
  const FinalRewardItem::Params reward{
      .item_id = economy.EnergyItemID, .item_count = energy, .isHideName = true};
  Transform& item = m_energyItem.Open(UIViewName::FinalRewardItem, m_healthItemRoot, reward)->GetTransform();
  DoScale(item, mTargetScale, mHealthFlyTime, TweenMode::Smooth).SetIsUnscaleTime(true);
  co_await DoTranslate(item, m_healthRoot->Position() + mFlyOffset, mHealthFlyTime, TweenMode::Smooth)
      .SetIsUnscaleTime(true);
  m_arrival->GetInChildren<ParticleSystem>()->Play();
  m_energyItem.Close();
  UIUtilities::SaveAsyncAndTip();
  co_await RealSeconds(ShowContinueDelayTime);
  canContinue = true;
  ViewMotions::Pulse(m_continue);
}

void SettlementPanel_Mobile::AfterAnimationInit() { SettlementSteps::UploadArchive(this); }

// The leaderboard, whenever it comes

void SettlementPanel_Mobile::onRankBoardChanged() {
  if (!IsActived() || !m_vm->RankBoard.Value()) return;
  SettlementSteps::OpenRankRows(m_rankItems, m_list, *m_vm->RankBoard.Value());
}

void SettlementPanel_Mobile::onSelfRankChanged() {
  if (!IsActived() || !m_vm->SelfRank.Value()) return;
  SettlementSteps::ShowOwnRank(m_rankItems, m_selfRankItem, *m_selfRoot,
                               {.entry = m_vm->SelfRank.Value(),
                                .isSelf = true,
                                .isHelpMode = m_vm->IsHelpMode.Value(),
                                .IsRankUp = m_vm->IsRankUp.Value()});
  StampCupOnceKnown();
}

// The ways on

void SettlementPanel_Mobile::Continue() {
  if (!std::exchange(canContinue, false)) return;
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
  CloseSelf();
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
