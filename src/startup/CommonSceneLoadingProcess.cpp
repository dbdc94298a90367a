/*
 * Runs a change of scene as one routine: the old scene's exit hooks, the loading screen, the load
 * itself and the new scene's enter hooks, with events around them. Derived processes take part by
 * overriding the steps that Loading() awaits. With the default weights, the items fill progress up
 * to 0.6 and the scene's load up to 0.9, and 1 is sent once both are done. The screen stays until
 * finishLoading is set or the loading view is no longer open, and only then does FinishLoading()
 * reveal the scene.
 */
#include "startup/CommonSceneLoadingProcess.h"

#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "core/events/SceneEvent.h"
#include "core/events/ui/Loading.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Scene.h"
#include "engine/picture/Picture.h"
#include "engine/scene/SceneObject.h"
#include "startup/scenes/ASceneProcessItem.h"
#include "startup/screens/LoadingView.h"
#include "story/cameras/CameraController.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

namespace {

const IUIView* Mask() { return UIManager::GetUniqueOpeningView(UIViewName::Mask); }
bool IsCovering() { return Mask() && Mask()->IsAnimating(); }

}  // namespace

int CommonSceneLoadingProcess::TotalLoadingContentsCount() const {
  return static_cast<int>(loadingItems.size()) + 1;
}

void CommonSceneLoadingProcess::SetProcessParams(CommonSceneLoadingParams params) {
  ALoadingProcess::SetProcessParams(std::move(params));
  // Read from ProcessParams because params has been moved from by now.
  RegistryLoadingItem(ProcessParams.EnterSceneItem);
}

Routine CommonSceneLoadingProcess::Loading() {
  auto& events = EventManager_::Instance();
  const auto exit = ProcessParams.ExitSceneItem;
  const auto enter = ProcessParams.EnterSceneItem;

  // Only a mask that is open and has stopped moving hides the world. While it still animates the
  // scene shows through, so drawing goes on.
  if (Mask() && !IsCovering()) m_cover = Picture::CoverWorld();
  events.DispatchEvent<SceneEvent::BeginLoading>();
  if (exit) co_await exit->Exit_BeforeLoadingPanel();
  co_await BeforeLoadingPanelProcess();
  if (ProcessParams.UseLoadingPanel) OpenLoadingPanel();
  co_await NextFrame();
  if (exit) co_await exit->Exit_AfterLoadingPanel();
  co_await AfterLoadingPanelProcess();
  co_await SceneLoading();
  SendLoadingProgress(1);
  co_await NextFrame();
  co_await enter->Enter_BeforeShowScene();

  // Nothing comes from a screen that another change of the scene has taken over.
  while (!finishLoading && m_loadingPanel.IsOpen()) co_await NextFrame();
  m_cover.reset();  // the first frames take long
  co_await RealSeconds(0.2);
  co_await FinishLoading();
  events.DispatchEvent<SceneEvent::EndLoading>();
  co_await enter->Enter_AfterShowScene();
  events.DispatchEvent(SceneEvent::EnterScene{SceneManager::Instance().SceneIndex()});
  // Must stay last, since it gives up the object that this process belongs to.
  Destroy(&Owner());
}

void CommonSceneLoadingProcess::OpenLoadingPanel() {
  // Clearing comes before opening, or the loading view would be cleared along with the rest.
  UIManager::ClearAllView();
  m_loadingPanel = UIManager::OpenView(
      UIViewName::Loading, LoadingView::Params{.sceneIndex = ProcessParams.EnterSceneItem->SceneIndex()});
  m_cover = Picture::CoverWorld();
}

Routine CommonSceneLoadingProcess::SceneLoading() {
  SendLoadingContent(ProcessParams.EnterSceneItem->SceneLoadingTips());
  UIUtilities::SaveAsyncAndTip();
  if (ProcessParams.LoadNewScene) {
    std::shared_ptr<Scene> scene;
    // The callback writes to the local scene by reference. That holds because the routine waits
    // here, so its frame outlives the load.
    co_await AssetsManager::Instance().LoadSceneAsync(
        ProcessParams.EnterSceneItem->SceneName(), ProcessParams.AutoEnterScene,
        [this](float progress) { SendLoadingProgress(LoadingItemsWeight() + SceneWeight() * progress); },
        [&scene](std::shared_ptr<Scene> loaded) { scene = std::move(loaded); });
    // The loaded scene stays inactive until ActiveScene() is called, and the loading screen stays
    // up for as long.
    if (!ProcessParams.AutoEnterScene) {
      while (!manualActive) co_await NextFrame();
      if (scene) scene->Activate();
    }
  } else {
    // Nothing to load, so progress jumps to where a finished load would have left it: 0.6 + 0.3 =
    // 0.9.
    SendLoadingProgress(LoadingItemsWeight() + SceneWeight());
  }
  ++CurrentLoadingContentIndex;
  CameraController::Instance().SetCameraStack();
  Assets::UnloadUnused();
}

Routine CommonSceneLoadingProcess::FinishLoading() {
  if (!ProcessParams.UseOpenSceneMask) {
    UIManager::CloseView(UIViewName::Loading);
    co_return;
  }
  // Somebody who covers the screen just now wants to do something when it is covered.
  while (IsCovering()) co_await NextFrame();
  UIManager::CloseView(UIViewName::Mask);
  // Opened before the loading view closes, so that there is no frame in between with neither of
  // them on the screen.
  const OpenedView mask =
      UIManager::OpenView(UIViewName::Mask, MaskView::Params{.isShow = false},
                          {.opened = [] { EventManager_::Instance().DispatchEvent<UIEvent::MaskEnd>(); }});
  UIManager::CloseView(UIViewName::Loading);
  while (mask.IsOpen()) co_await NextFrame();
}

}  // namespace game
