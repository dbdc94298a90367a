/*
 * Answers the prompts of a running level so that a script can play it unattended. Each frame it
 * finishes dialogues, closes views that stand in the way, picks traps, and presses start once half
 * a second has passed without a reason to wait. The game-end event fills Outcome, which then stays
 * readable because frames do nothing while the level is over.
 */
#include "startup/scripts/ScriptedPlayer.h"

#include "challenge/DareLevelLogic.h"
#include "core/UIViewName.h"
#include "core/events/TrapEvent.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "story/dialogue/AVGDialogView.h"
#include "story/shows/NewEnemyView.h"
#include "traplab/selection/TrapSelectingView.h"
#include "ui/UIManager.h"

namespace game {

void ScriptedPlayer::OnCreate() {
  TMonoSingleton<ScriptedPlayer>::OnCreate();
  auto& bus = EventManager_::Instance();
  // A dare level keeps its own verdict, which goes before the one in the event.
  bus.AddEventListener<LevelLogicEvent::OnGameEnd>([this](const auto& end) {
    const auto* challenge = dynamic_cast<const DareLevelLogic*>(LevelManager::Instance().Logic.get());
    Outcome = challenge ? challenge->Result().IsWin : end.Result->IsWin;
  });
}

void ScriptedPlayer::NoteAction() { m_lastAction = Time::UnscaledNow(); }

void ScriptedPlayer::OnFrame() {
  const LevelManager& level = LevelManager::Instance();
  if (!level.Logic || level.Logic->IsOver) return;
  Outcome.reset();  // of another level, or before a second chance
  if (!IsAllowed || !IsPlaying) return;
  for (const auto name : {UIViewName::AVGDialog, UIViewName::AVGDialogTipStyle})
    if (IUIView* dialogue = UIManager::FindSeen(name)) dialogue->As<AVGDialogViewBase>()->Finish();
  if (IUIView* card = UIManager::FindSeen(UIViewName::NewEnemyView)) card->As<NewEnemyView>()->CloseCurrent();
  for (const auto name : {UIViewName::CardSelectingView, UIViewName::UpgradeCardView})
    if (IUIView* offer = UIManager::FindSeen(name)) offer->Cancel();
  // Those with which a level begins, not those that the script has called up.
  if (!level.Logic->IsStart && !level.IsPause)
    UIManager::CloseView(UIManager::FindSeen(UIViewName::ReSelectPropPanel));
  if (!level.IsPause) UIManager::CloseView(UIManager::FindSeen(UIViewName::PauseMenu));
  UIManager::CloseView(UIManager::FindSeen(UIViewName::TrapPackTryUseView));
  if (IUIView* selection = UIManager::FindSeen(UIViewName::TrapSelectingView)) ChooseTraps(*selection);

  // Without a start button, during a scene change or behind the mask, the clock is pushed on each
  // frame, so the half second counts from when the button can be used. With the last action at
  // 10.0, start is pressed in the first frame after 10.5; a script that calls NoteAction sooner
  // delays it again.
  const bool isAsked = UIManager::FindSeen(UIViewName::PreparationView) ||
                       UIManager::FindSeen(UIViewName::RoundPreparationView);
  if (!isAsked || level.IsSceneChanging() || UIManager::FindSeen(UIViewName::Mask))
    NoteAction();
  else if (Time::UnscaledNow() - m_lastAction > 0.5f)
    PressStart();
}

void ScriptedPlayer::ChooseTraps(IUIView& selection) const {
  const TrapSelectingView::Params offer = selection.As<TrapSelectingView>()->UIParameters();
  std::vector<int> choice = Traps.empty() ? offer.holdTraps : Traps;
  // Only ever shortens: eight traps for five places leave the first five, while three stay three.
  if (std::ssize(choice) > offer.trapNum) choice.resize(static_cast<size_t>(offer.trapNum));
  EventManager_::Instance().DispatchEvent(TrapEvent::FinishSelectingTraps{choice});
  if (offer.onCompleted) offer.onCompleted();
  selection.CloseSelf();
}

void ScriptedPlayer::PressStart() const {
  if (IUIView* start = UIManager::FindSeen(UIViewName::PreparationView)) {
    EventManager_::Instance().DispatchEvent<LevelLogicEvent::StartLevel>();
    start->CloseSelf();
  }
  if (IUIView* start = UIManager::FindSeen(UIViewName::RoundPreparationView)) {
    EventManager_::Instance().DispatchEvent<LevelLogicEvent::RoundPrepareCompleted>();
    start->CloseSelf();
  }
}

}  // namespace game
