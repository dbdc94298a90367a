/*
 * Reveals a result step by step and adds the leaderboard when it arrives. Derived views are meant
 * to chain the protected routines from ShowScore to LetContinue, while changes of RankBoard and
 * SelfRank fill the rows in their own time. The two paths meet at the cup, which needs both its
 * place in sight and a known rank. Continue works only after LetContinue, and the save is uploaded
 * apart from all this.
 */
#include "ui/ingame/results/ResultView.h"

#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/ValueTween.h"
#include "online/ServerManager.h"
#include "online/cloud/FileSaveView.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameDataTool.h"
#include "ui/Medals.h"
#include "ui/UIManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/ingame/coins/CoinFlight.h"
#include "ui/ingame/results/RankItem.h"

namespace game {

void ResultView::InitOnce() {
  BindSpriteFrom(m_gradeImage, m_result->GradeIcon);
  BindValueFrom(m_coinText, m_result->CoinCount, &I18NVM::TextOfNumber);
  BindValueFrom(m_candyText, m_result->CandyScore, &I18NVM::TextOfNumber);
  BindActiveFrom(*m_wait, m_result->IsWaitingRankInfo);
  BindActiveFrom(*m_board, m_result->IsWaitingRankInfo, true);
  m_result->RankBoard.OnValueChanged(this, &ResultView::ShowRows);
  m_result->SelfRank.OnValueChanged(this, &ResultView::ShowOwnRow);
  OnClick(*m_community, [] {
    ServerManager::Instance().OpenLink("Discord");
    AudioManager::Instance().PlayAudio(AudioType::ui_suspend_common);
  });
  // Taken before ShowScore moves both sides to the middle; ShowBoard slides them back here.
  m_leftHomeX = m_left->GetTransform().LocalPosition().x;
  m_rightHomeX = m_right->GetTransform().LocalPosition().x;
}

void ResultView::PreInit() {
  // A view that is opened again starts with no way on and no place for the cup.
  canContinue = m_isCupsPlaceShown = false;
  ViewMotions::StopPulse(m_continue);
  AudioManager::Instance().PlayAudio(AudioType::settlement_BGM);
  m_leftDown->SetAlpha(0);
  m_community->SetInteractable(false);
}

void ResultView::Clear() { ViewMotions::StopPulse(m_continue); }

// The reveal

Routine ResultView::ShowScore(int from, std::vector<WidgetGroup*> rows) {
  for (WidgetGroup* row : rows) row->SetAlpha(0);
  for (const auto* part : {&m_cupGroup, &m_cupNew, &m_left, &m_right, &m_title, &m_grade})
    (*part)->SetAlpha(0);
  for (const auto* side : {&m_left, &m_right}) TransformExt::SetLocalPositionX((*side)->GetTransform(), 0);
  m_left->GetTransform().SetLocalScale(Vec3::One() * 1.4f);
  m_gradeImage->GetTransform().SetLocalScale(Vec3::One() * 1.4f);
  m_score->SetText(I18NVM::TextOfNumber(from));
  ViewMotions::Fade(m_left, 1, animationParam.ShowLeftTime);
  co_await ViewMotions::ScaleTo(m_left->GetTransform(), 1, animationParam.ShowLeftTime);
  ViewMotions::ScaleTo(m_score->GetTransform(), 1.3f, animationParam.ShowScoreTime);
  // Awaited one by one, so the rows come in sequence, not together.
  for (WidgetGroup* row : rows)
    co_await ViewMotions::SlideIn(*row, m_subInfoOriginX, 200, animationParam.ShowSubInfoTime);
}

Routine ResultView::RollScore(WidgetGroup& row, int from, int to) {
  const float seconds = animationParam.ShowScoreTime;
  ViewMotions::ScaleTo(row.GetTransform(), 1.2f, seconds);
  const auto show = [this](float score) { m_score->SetText(I18NVM::TextOfNumber(std::lround(score))); };
  // Runs in real time, and each step is rounded for display: a value of 149.6 reads 150.
  co_await ValueTween::To(
      this, [from] { return from; }, show, static_cast<float>(to), seconds)
      .SetIsUnscaleTime(true);
  // Not awaited: the row shrinks in a third of the time while the next step already begins.
  ViewMotions::ScaleTo(row.GetTransform(), 1, seconds / 3);
}

Routine ResultView::StampGrade() {
  ViewMotions::Fade(m_grade, 1, animationParam.GradeShowTime);
  co_await ViewMotions::ScaleTo(m_gradeImage->GetTransform(), 1.7f, animationParam.GradeShowTime);
  co_await ViewMotions::ScaleTo(m_gradeImage->GetTransform(), 1, animationParam.GradeFallTime);
  co_await RealSeconds(animationParam.CoinWaitTime);
}

Routine ResultView::ShowBoard() {
  const float seconds = animationParam.MoveTime;
  ViewMotions::Fade(m_title, 1, seconds);
  if (!m_result->HasLeaderboard.Value()) co_return;  // the score stays in the middle
  AudioManager::Instance().PlayAudio(AudioType::ui_settlement_whoosh);
  ViewMotions::SlideTo(m_left->GetTransform(), m_leftHomeX, seconds);
  co_await ViewMotions::SlideIn(m_right, m_rightHomeX, -m_rightHomeX, seconds);
  // Set before the call, which tests it. A rank that came earlier gets its cup now.
  m_isCupsPlaceShown = true;
  StampCupOnceKnown();
}

void ResultView::ShowCommunity() {
  ViewMotions::Fade(m_leftDown, 1, animationParam.MoveTime);
  m_community->SetInteractable(true);
}

void ResultView::LetContinue() {
  canContinue = true;
  ViewMotions::Pulse(m_continue);
}

void ResultView::Continue() {
  // Reading and clearing in one step makes a second press do nothing, so GoOn runs once.
  if (!std::exchange(canContinue, false)) return;
  GoOn();
  CloseSelf();
}

// The cup of the player's rank drops onto its place from above, and after it the mark "new" that lies there.
// The server may answer before or after that place is in sight.

void ResultView::StampCupOnceKnown() {
  // Asked from ShowBoard and from ShowOwnRow; whichever comes second finds both conditions met. A
  // Cup of 0 stamps nothing.
  if (m_isCupsPlaceShown && m_result->Cup != 0) StartRoutine(StampCup());
}

Routine ResultView::StampCup() {
  const auto stamp = [this](WidgetGroup& mark) {
    mark.SetAlpha(1);
    mark.GetTransform().SetLocalScale(Vec3::One() * ViewMotions::kStampScale);
    return ViewMotions::ScaleTo(mark.GetTransform(), 1, animationParam.ShowCupTime)
        .SetCustomCurve("ResilienceLite");
  };
  m_cup->SetSprite(CupSprite(m_result->Cup));
  AudioManager::Instance().PlayAudio(AudioType::盖章);
  co_await stamp(m_cupGroup);
  m_cup->Owner().GetInChildren<ParticleSystem>()->Play();
  EffectManager::Instance().Play(CoinFlight::kGlitter, {.pos = m_cup->GetTransform().Position()});
  if (m_result->IsCupNew) stamp(m_cupNew);
}

// The leaderboard, whenever it comes

void ResultView::ShowRows() {
  // An answer that comes while the view isn't active, or a null one, changes nothing.
  if (!IsActived() || !m_result->RankBoard.Value()) return;
  // The old rows go first, so a second answer replaces them.
  m_rows.Close();
  for (const TarnwickLeaderboard::Entry& entry : *m_result->RankBoard.Value()) {
    // The list ends at the first rank below 1: ranks 1, 2, 0 give two rows.
    if (entry.rank < 1) break;
    m_rows.Open(UIViewName::RankItem, m_list,
                RankItem::Params{.entry = std::make_shared<LevelEntryData>(entry, 0)});
  }
}

void ResultView::ShowOwnRow() {
  if (!IsActived() || !m_result->SelfRank.Value()) return;
  m_ownRow.Close();
  m_ownRow.Open(UIViewName::RankItem, m_selfRoot,
                RankItem::Params{.entry = m_result->SelfRank.Value(),
                                 .isSelf = true,
                                 .isHelpMode = m_result->IsHelpMode.Value(),
                                 .IsRankUp = m_result->IsRankUp.Value()});
  StampCupOnceKnown();
}

// Static, and handed the view as an OpenedView, since the view may close during the check. Without
// a conflict the upload goes on regardless; with one, a closed view means that no dialog opens and
// nothing is uploaded here.
Task<> ResultView::UploadArchive(OpenedView view) {
  const bool isInConflict = co_await DataArchiveManager::Instance().CheckArchiveConflict();
  if (!isInConflict) {
    co_await GameDataTool::Upload();
  } else if (view.IsOpen()) {
    // Captures nothing, so the choice doesn't depend on this view still being there.
    const auto solve = [](int choice) { DataArchiveManager::Instance().SolveConflict(choice); };
    UIManager::OpenView<FileSaveView>({.OnSolveConflict = solve});
  }
}

}  // namespace game
