#pragma once

#include "startup/ALoadingProcess.h"
#include "ui/IUIView.h"

namespace game {

// The steps of every change of the scene, in one order: Loading() lists them. SceneManager starts it.
class CommonSceneLoadingProcess : public ALoadingProcess {
 public:
  CLASS_NAME(CommonSceneLoadingProcess, "Tarnwick.LoadingProcess.CommonSceneLoadingProcess")

  // Lets a scene begin that was loaded without AutoEnterScene.
  void ActiveScene() { manualActive = true; }

 protected:
  int TotalLoadingContentsCount() const override;  // the scene counts too
  float LoadingItemsWeight() const override { return 0.6f; }
  virtual float SceneEnterWeight() const { return 0.1f; }
  virtual float SceneWeight() const { return 1 - LoadingItemsWeight() - SceneEnterWeight(); }

  void SetProcessParams(CommonSceneLoadingParams params) override;
  Routine Loading() override;
  void OpenLoadingPanel() override;
  virtual Routine SceneLoading();
  Routine FinishLoading() override;

 private:
  bool manualActive = false;
  OpenedView m_loadingPanel;
  std::shared_ptr<const void> m_cover;  // while nothing of a scene can be seen, none is drawn
};

}  // namespace game
