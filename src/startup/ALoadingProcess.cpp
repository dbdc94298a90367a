/*
 * Runs the loading items one after another and reports progress and tips as events. StartLoading
 * stores the parameters and subscribes before it starts the derived class's Loading, which can
 * then rely on both.
 */
#include "startup/ALoadingProcess.h"

#include "core/EventManager_.h"
#include "core/events/ui/Loading.h"
#include "engine/scene/SceneObject.h"
#include "startup/ALoadingItem.h"

namespace game {

void ALoadingProcess::OnCreate() {
  Owner().KeepAcrossScenes();
  RegisterLoadingItems();
}

void ALoadingProcess::StartLoading(CommonSceneLoadingParams params) {
  SetProcessParams(std::move(params));
  m_subscriptions.Add<UIEvent::ProgressBarFinished>({this, &ALoadingProcess::RemoveEvent});
  StartRoutine(Loading());
}

Routine ALoadingProcess::BeforeLoadingPanelProcess() { co_await NextFrame(); }
Routine ALoadingProcess::FinishLoading() { co_await NextFrame(); }

Routine ALoadingProcess::AfterLoadingPanelProcess() {
  const float offset = LoadingItemsWeight() / static_cast<float>(loadingItems.size());
  for (const auto& item : loadingItems) {
    const auto index = static_cast<float>(CurrentLoadingContentIndex);
    SendLoadingProgress(index * offset);
    SendLoadingContent(item->Tips());
    StartRoutine(item->Load());
    // Load sets the progress to 1 at its end, so this loop also ends for an item that reports
    // nothing in between.
    while (item->Progress() < 1) {
      // With four items and a weight of 0.8 each has a share of 0.2, so the third, half done,
      // gives (0.5 + 2) * 0.2 = 0.5.
      SendLoadingProgress((item->Progress() + index) * offset);
      co_await NextFrame();
    }
    ++CurrentLoadingContentIndex;
  }
  SendLoadingProgress(LoadingItemsWeight());
}

void ALoadingProcess::SendLoadingProgress(float progress) {
  EventManager_::Instance().DispatchEvent(UIEvent::LoadingProgress{progress});
}

void ALoadingProcess::SendLoadingContent(const std::string& content) {
  EventManager_::Instance().DispatchEvent(UIEvent::LoadingContents{
      .currentIndex = CurrentLoadingContentIndex + 1,
      .totalCount = TotalLoadingContentsCount(),
      .tips = content,
  });
}

}  // namespace game
