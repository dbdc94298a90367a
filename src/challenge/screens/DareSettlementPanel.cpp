#include "challenge/screens/DareSettlementPanel.h"

#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/UITweenExtension.h"
#include "online/ServerManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/results/RankItem.h"
#include "ui/ingame/results/SettlementSteps.h"

namespace game {

REGISTER_CLASS(DareSettlementPanel)

void DareSettlementPanel::InitOnce() {
  BindSpriteFrom(m_chestImage, m_vm->GradeIcon);
  BindActiveFrom(m_chest->Owner(), m_vm->IsShowRewardBox);
  BindValueFrom(m_roundText, m_vm->RoundScore);
  BindValueFrom(m_coinText, m_vm->CoinCount);
  BindValueFrom(m_candyText, m_vm->CandyScore);
  BindActiveFrom(*m_wait, m_vm->IsWaitingRankInfo);
  BindActiveFrom(*m_board, m_vm->IsWaitingRankInfo, true);
  m_vm->RankBoard.OnValueChanged(this, &DareSettlementPanel::ShowRows);
  m_vm->SelfRank.OnValueChanged(this, &DareSettlementPanel::ShowOwnRow);
  OnClick(*m_continueBtn, {this, &DareSettlementPanel::Continue});
  OnClick(*m_community, [] {
    ServerManager::Instance().OpenLink("Discord");
    AudioManager::Instance().PlayAudio(AudioType::ui_suspend_common);
  });
  m_leftHomeX = m_left->GetTransform().LocalPosition().x;
  m_rightHomeX = m_right->GetTransform().LocalPosition().x;
}

void DareSettlementPanel::Init() {
  canContinue = m_isCupsPlaceShown = false;
  ViewMotions::StopPulse(m_continue);
  AudioManager::Instance().PlayAudio(AudioType::settlement_BGM);
  m_vm->GetInfo(UIParameters().settlementResult, UIParameters().isEndless);
  SetTextAndFont(m_titleText, m_vm->IsWin.Value() ? "Challenge_Over_win" : "Challenge_Over_fail");
  m_leftDown->SetAlpha(0);
  m_community->SetInteractable(false);
}

void DareSettlementPanel::Clear() { ViewMotions::StopPulse(m_continue); }

// The reveal

Routine DareSettlementPanel::ShowAnimation() {
  const int rounds = m_vm->RoundScore.Value(), withCoins = rounds + m_vm->CoinCount.Value();
  co_await ShowScoreBlock();
  co_await RollScore(m_round, 0, rounds);
  co_await RealSeconds(AnimationParam::ScoreWaitTime);
  co_await RollScore(m_coin, rounds, withCoins);
  co_await RealSeconds(AnimationParam::ScoreWaitTime);
  co_await RollScore(m_candy, withCoins, m_vm->Score.Value());
  co_await ShowChest();
  co_await ShowBoard();
  m_isCupsPlaceShown = true;
  StampCupOnceKnown();
}

Routine DareSettlementPanel::ShowScoreBlock() {
  for (const auto* part :
       {&m_cup, &m_cupNew, &m_left, &m_right, &m_title, &m_round, &m_coin, &m_candy, &m_chest})
    (*part)->SetAlpha(0);
  for (const auto* part : {&m_left, &m_right}) TransformExt::SetLocalPositionX((*part)->GetTransform(), 0);
  m_left->GetTransform().SetLocalScale(Vec3::One() * 1.4f);
  m_chestImage->GetTransform().SetLocalScale(Vec3::One() * 1.4f);
  m_score->SetText("0");
  ViewMotions::Fade(m_left, 1, AnimationParam::ShowLeftTime);
  co_await ViewMotions::ScaleTo(m_left->GetTransform(), 1, AnimationParam::ShowLeftTime);
  ViewMotions::ScaleTo(m_score->GetTransform(), 1.3f, AnimationParam::ShowScoreTime);
  co_await ViewMotions::SlideIn(m_round, m_subInfoOriginX, 200, AnimationParam::ShowSubInfoTime);
  co_await ViewMotions::SlideIn(m_coin, m_subInfoOriginX, 200, AnimationParam::ShowSubInfoTime);
  co_await ViewMotions::SlideIn(m_candy, m_subInfoOriginX, 200, AnimationParam::ShowSubInfoTime);
}

// The row swells while it is counted in.
Routine DareSettlementPanel::RollScore(WidgetGroup* row, int from, int to) {
  ViewMotions::ScaleTo(row->GetTransform(), 1.2f, AnimationParam::ShowScoreTime);
  co_await DoNumberRoll(m_score, from, to, AnimationParam::ShowScoreTime).SetIsUnscaleTime(true);
  ViewMotions::ScaleTo(row->GetTransform(), 1, AnimationParam::ShowScoreTime / 3);
}

Routine DareSettlementPanel::ShowChest() {
  ViewMotions::Fade(m_chest, 1, AnimationParam::GradeShowTime);
  co_await ViewMotions::ScaleTo(m_chestImage->GetTransform(), 1.7f, AnimationParam::GradeShowTime);
  co_await ViewMotions::ScaleTo(m_chestImage->GetTransform(), 1, AnimationParam::GradeFallTime);
  co_await RealSeconds(AnimationParam::CoinWaitTime);
}

Routine DareSettlementPanel::ShowBoard() {
  AudioManager::Instance().PlayAudio(AudioType::ui_settlement_whoosh);
  ViewMotions::Fade(m_title, 1, AnimationParam::MoveTime);
  ViewMotions::SlideTo(m_left->GetTransform(), m_leftHomeX, AnimationParam::MoveTime);
  co_await ViewMotions::SlideIn(m_right, m_rightHomeX, -m_rightHomeX, AnimationParam::MoveTime);
  ViewMotions::Fade(m_leftDown, 1, AnimationParam::MoveTime);
  m_community->SetInteractable(canContinue = true);
  ViewMotions::Pulse(m_continue);
}

// The server may answer before or after the cup's place is in sight.
void DareSettlementPanel::StampCupOnceKnown() {
  if (m_isCupsPlaceShown && m_vm->Cup != 0)
    StartRoutine(
        SettlementSteps::StampCup(m_cupImage.Get(), m_vm->Cup, m_vm->IsCupNew, AnimationParam::ShowCupTime));
}

void DareSettlementPanel::AfterAnimationInit() { SettlementSteps::UploadArchive(this); }

// The board, whenever it comes

void DareSettlementPanel::ShowRows() {
  if (!IsActived()) return;
  m_rows.Close();
  SettlementSteps::OpenRankRows(m_rows, m_list, *m_vm->RankBoard.Value());
}

void DareSettlementPanel::ShowOwnRow() {
  if (!IsActived() || !m_vm->SelfRank.Value()) return;
  SettlementSteps::ShowOwnRank(
      m_rows, m_ownRow, *m_selfRoot,
      {.entry = m_vm->SelfRank.Value(), .isSelf = true, .IsRankUp = m_vm->IsRankUp.Value()});
  StampCupOnceKnown();
}

void DareSettlementPanel::Continue() {
  if (!std::exchange(canContinue, false)) return;
  ViewMotions::StopPulse(m_continue);
  if (const Action callBack = UIParameters().callBack) callBack();
  CloseSelf();
}

}  // namespace game
