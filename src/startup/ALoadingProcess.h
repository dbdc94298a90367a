// Carries the game through the start-up or a change of the scene: a series of steps with loading items in the
// middle. Each runs once, on an object of its own, and tells the loading screen how far it has come.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/Subscriptions.h"
#include "ui/SceneManager.h"

namespace game {

class ALoadingItem;

class ALoadingProcess : public Component {
 public:
  void StartLoading(CommonSceneLoadingParams params);

  void OnCreate() override;

 protected:
  virtual int TotalLoadingContentsCount() const { return static_cast<int>(loadingItems.size()); }
  // The share of the items in the whole progress.
  virtual float LoadingItemsWeight() const { return 1; }
  virtual void SetProcessParams(CommonSceneLoadingParams params) { ProcessParams = std::move(params); }
  virtual void RegisterLoadingItems() {}

  // The whole series.
  virtual Routine Loading() = 0;
  virtual Routine BeforeLoadingPanelProcess();
  virtual void OpenLoadingPanel() = 0;
  virtual Routine AfterLoadingPanelProcess();  // runs the items
  virtual Routine FinishLoading();

  template <class T>
  void RegistryLoadingItem() {
    RegistryLoadingItem(std::make_shared<T>());
  }
  void RegistryLoadingItem(std::shared_ptr<ALoadingItem> item) { loadingItems.push_back(std::move(item)); }
  void SendLoadingProgress(float progress);
  void SendLoadingContent(const std::string& content);

  CommonSceneLoadingParams ProcessParams;
  bool finishLoading = false;  // the loading screen's bar is full
  std::vector<std::shared_ptr<ALoadingItem>> loadingItems;
  int CurrentLoadingContentIndex = 0;  // how many have finished

 private:
  void RemoveEvent() { finishLoading = true; }
  Subscriptions m_subscriptions{this};
};

}  // namespace game
