/*
 * Runs the steps with which the title, the globe and the cut-scenes begin and end, as coroutines
 * around the loading of a scene. The globe has the longest path: before the scene is shown its
 * step fills the popup queue, afterwards popups, smash scan, unlocking and lesson follow one
 * another. The player can leave during a wait, so IsOnGlobe is tested again before the scan, the
 * unlocking and the lesson.
 */
#include "startup/scenes/MenuSceneItems.h"

#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/AchievementEvent.h"
#include "core/events/ui/LevelSelecting.h"
#include "level/EnvironmentManager.h"
#include "level/LevelManager.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameDataTool.h"
#include "startup/scenes/MainSceneController.h"
#include "startup/scenes/OpeningSceneController.h"
#include "startup/scenes/TimelineBaseScene.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/screens/globe/LevelSelector.h"
#include "ui/screens/mail/UnansweredGifts.h"
#include "ui/screens/rewards/NewTrapBoxView.h"

namespace game {

// The title

Routine MainSceneProcessItem::Exit_BeforeLoadingPanel() {
  MainSceneController::Instance().Clear();
  co_await NextFrame();
}

Routine MainSceneProcessItem::Enter_BeforeShowScene() {
  MainSceneController::Instance().Init();
  co_await NextFrame();
}

Routine MainSceneProcessItem::Enter_AfterShowScene() {
  co_await NextFrame();
  // It was asked for elsewhere, and can only be done here.
  auto& archives = DataArchiveManager::Instance();
  if (archives.IsNeedDownload) archives.DownloadCloudArchive();
}

// The globe

namespace {
// False as soon as the player is on the way to another scene.
bool IsOnGlobe() { return SceneManager::Instance().SceneIndex() == SceneIndex::LevelSelecting; }

Routine ShowPopups() {
  const RoutineHandle popups = UIManager::FlushPopupWindowQueue(UIManager::kGlobeQueue, &IsOnGlobe);
  // A flush that has already ended is not awaited; one frame passes instead.
  if (popups.IsRunning())
    co_await popups;
  else
    co_await NextFrame();
}
}  // namespace

Routine LevelSelectingSceneProcessItem::Exit_AfterLoadingPanel() {
  LevelSelector::Instance().Clear();
  EnvironmentManager::Instance().Clear();
  co_await NextFrame();
}

Routine LevelSelectingSceneProcessItem::Enter_BeforeShowScene() {
  LevelSelector& selector = LevelSelector::Instance();
  // Held before the scene is visible, so the player can't click ahead of a lesson that is due.
  if (selector.CheckMenuTutorial()) m_lesson = UIManager::HoldInput();
  EnvironmentManager::Instance().Init();
  selector.Init();
  std::vector<int> newTraps = GameDataTool::GetNewTrapTempIDs();
  // Sorted, so the boxes are queued in ascending order of the trap ids.
  std::sort(newTraps.begin(), newTraps.end());
  for (const int trap : newTraps)
    UIManager::EnqueueDataPopupWindow(UIManager::kGlobeQueue, UIViewName::NewTrapBoxView,
                                      NewTrapBoxView::Params{.TrapID = trap}, true);
  if (!GameDataTool::IsSetDefaultLevelMode()) GameDataTool::SetDefaultLevelMode(LevelMode::Easy);
  co_await NextFrame();
}

Routine LevelSelectingSceneProcessItem::Enter_AfterShowScene() {
  // The hold moves into a local, so it ends with this routine on each way out, also at an early
  // co_return, and doesn't stay with the item.
  const Hold lesson = std::exchange(m_lesson, {});
  auto& events = EventManager_::Instance();
  events.DispatchEvent<AchievementEvent::CheckLevel>();
  events.DispatchEvent<AchievementEvent::CheckEnemy>();
  events.DispatchEvent(AchievementEvent::CheckTrap{.trapID = -1});

  co_await Seconds(0.3);
  LevelManager::Instance().DisplayUnlockNewMapAndModeUI();
  co_await ShowPopups();
  if (!IsOnGlobe()) co_return;

  // Shared with the callback, which may still fire after this routine has stopped waiting and
  // ended.
  const auto isScanned = std::make_shared<bool>(false);
  if (LevelSelector::Instance().ScanSmashEntry([isScanned] { *isScanned = true; }))
    while (!*isScanned && IsOnGlobe()) co_await NextFrame();
  if (!IsOnGlobe()) co_return;
  events.DispatchEvent<UIEvent::UnlockNextLevel>();
  while (IsOnGlobe() && LevelSelector::Instance().IsUnlocking()) co_await NextFrame();
  co_await ShowPopups();  // of a hidden level, before a lesson would cover it
  if (!IsOnGlobe()) co_return;
  // Gifts are asked about only when no lesson is due, so they don't get in its way.
  if (!LevelSelector::Instance().CheckMenuTutorial()) UnansweredGifts::AskAgain();
  LevelSelector::Instance().MenuTutorial();
}

// Cut-scenes

Routine FirstEnterGameSceneProcessItem::Exit_AfterLoadingPanel() {
  OpeningSceneController::Instance().Clear();
  co_await NextFrame();
}

Routine FirstEnterGameSceneProcessItem::Enter_BeforeShowScene() {
  OpeningSceneController::Instance().Init();
  co_await NextFrame();
}

Routine EndingSceneProcessItem::Enter_AfterShowScene() {
  // The ending counts as viewed as soon as its scene is shown, even if it is then left early.
  GameDataTool::SetViewedEndTimeline();
  co_await NextFrame();
}

Routine TimelineProcessItem::Exit_BeforeLoadingPanel() {
  TimelineBaseScene::Instance().Clear();
  co_await NextFrame();
}

Routine TimelineProcessItem::Enter_BeforeShowScene() {
  waitView = UIManager::OpenView(UIViewName::WaitView);
  co_await NextFrame();
}

Routine TimelineProcessItem::Enter_AfterShowScene() {
  // Closed before Init, which starts the timeline, so that the timeline doesn't begin behind the
  // wait view.
  UIManager::CloseView(waitView);
  TimelineBaseScene::Instance().Init(_timelineIndex, SceneName());
  co_await NextFrame();
}

}  // namespace game
