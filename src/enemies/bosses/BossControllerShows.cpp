// A boss's two cut-scenes: when its level begins, and when its round comes.
#include "config/EnemyTables.h"
#include "core/Completion.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/EventManager_.h"
#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "core/events/UIEvent.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/bosses/BossController.h"
#include "engine/timeline/Director.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelManager.h"
#include "story/timelines/TimelineManager.h"
#include "ui/UIManager.h"

namespace game {

Routine BossController::PlayShow(std::string timeline, Object* extra, void (*onStart)(),
                                 void (BossController::*onStop)()) {
  const Completion stopFlag;
  const auto started = [boss = Ref(this), onStart](Director* director) {
    // It has gone while the timeline was being loaded.
    if (!boss) return;
    onStart();
    EventManager::Instance().DispatchEvent(CameraEvent::SetOccupied, true);
    boss->playingTimeline = director;
  };
  const auto stopped = [boss = Ref(this), onStop, stopFlag](Director*) {
    stopFlag.Finish();
    UIManager::CloseView(UIViewName::MovieStyleView);
    if (!boss) return;
    boss->playingTimeline = nullptr;
    (boss.Get()->*onStop)();
  };
  TimelineArgs args{animator().animator.Get(), &GetOrAddComponent<Animator>(Owner())};
  if (extra) args.push_back(extra);
  UIManager::OpenView(UIViewName::MovieStyleView);
  TimelineManager::Instance().Play(timeline, started, stopped, std::move(args));
  co_await stopFlag.Wait();
}

Routine BossController::OnLevelStartTimeline() {
  if (!m_BossConfig || m_BossConfig->LevelStartTimeline.empty()) co_return;
  co_await PlayShow(
      m_BossConfig->LevelStartTimeline, nullptr,
      [] { AudioManager::Instance().PauseAudioByLevel(AudioLevel::bgm); },
      &BossController::EndLevelStartShow);
}

void BossController::EndLevelStartShow() {
  OnLevelStartShowStopped();
  // A level that is taken up again has no flight over the map after this, which would free it.
  EventManager::Instance().DispatchEvent(CameraEvent::SetOccupied, false);
  AudioManager::Instance().ResumeAudioByLevel(AudioLevel::bgm);
  OnLevelStartShowEnd();
}

Routine BossController::OnDisplayTimeline() {
  if (!m_BossConfig || m_BossConfig->ShowTimeline.empty()) co_return OnNoDisplayShow();
  SetAsUncontrollable();
  UIManager::CloseTrapOperatView();
  UIManager::HideAllView();
  co_await PlayShow(
      m_BossConfig->ShowTimeline, PrepareDisplayShow(), [] { LevelManager::Instance().Pause("Default"); },
      &BossController::EndDisplayShow);
}

void BossController::EndDisplayShow() {
  EventManager_::Instance().DispatchUniqueEvent<UIEvent::Resume>();
  EventManager::Instance().DispatchEvent(CameraEvent::SetOccupied, false);
  EventManager::Instance().DispatchEvent(CameraEvent::LevelCamera_Reset, false);
  UIManager::ShowAllHidenView();
  OnStartMove();
}

}  // namespace game
