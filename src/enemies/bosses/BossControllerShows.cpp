// A boss's two cut-scenes: when its level begins, and when its round comes.
#include "config/EnemyTables.h"
#include "core/Completion.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/bosses/BossController.h"
#include "engine/timeline/Director.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelManager.h"
#include "story/cameras/CameraController.h"
#include "story/timelines/TimelineManager.h"
#include "ui/UIManager.h"

namespace game {

// Finishes only after the director's stop callback has completed stopFlag, so code after its
// co_await runs when the show is over. onStart and onStop are each skipped if the boss has gone by
// then.
Routine BossController::PlayShow(std::string timeline, Object* extra, void (*onStart)(),
                                 void (BossController::*onStop)()) {
  const Completion stopFlag;
  // Shared by both callbacks, since the hold is taken when the timeline starts and released when
  // it stops. It stays empty if the boss had gone before the start.
  const auto camera = std::make_shared<Hold>();
  const auto started = [boss = Ref(this), onStart, camera](Director* director) {
    // It has gone while the timeline was being loaded.
    if (!boss) return;
    onStart();
    *camera = CameraController::Instance().HoldCamera();
    boss->playingTimeline = director;
  };
  const auto stopped = [boss = Ref(this), onStop, stopFlag, camera](Director*) {
    // This and the steps down to the camera's release run even without the boss, or the view, the
    // pause and the camera hold would outlast it.
    stopFlag.Finish();
    UIManager::CloseView(UIViewName::MovieStyleView);
    LevelManager::Instance().Resume(kPauseFlag);
    camera->Release();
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
  // Without a timeline no show is played, so EndLevelStartShow and its two hooks don't run either.
  if (!m_BossConfig || m_BossConfig->LevelStartTimeline.empty()) co_return;
  const SoundPause music = AudioManager::Instance().Pause(AudioLevel::bgm);
  co_await PlayShow(
      m_BossConfig->LevelStartTimeline, nullptr, [] {}, &BossController::EndLevelStartShow);
}

void BossController::EndLevelStartShow() {
  OnLevelStartShowStopped();
  OnLevelStartShowEnd();
}

Routine BossController::OnDisplayTimeline() {
  // OnNoDisplayShow takes the place of the whole show: nothing is hidden, and EndDisplayShow isn't
  // called.
  if (!m_BossConfig || m_BossConfig->ShowTimeline.empty()) co_return OnNoDisplayShow();
  SetAsUncontrollable();
  // Kept in the coroutine's frame, so it is held until PlayShow has finished.
  const Hold hud = LevelManager::Instance().HideHud();
  UIManager::HideAllView();
  co_await PlayShow(
      m_BossConfig->ShowTimeline, PrepareDisplayShow(), [] { LevelManager::Instance().Pause(kPauseFlag); },
      &BossController::EndDisplayShow);
}

void BossController::EndDisplayShow() {
  EventManager::Instance().DispatchEvent(CameraEvent::LevelCamera_Reset, false);
  UIManager::ShowAllHidenView();
  OnStartMove();
}

}  // namespace game
