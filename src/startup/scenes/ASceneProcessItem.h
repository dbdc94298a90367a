// The step of one kind of scene within a change: the last loading item of the scene that is entered. It
// brings the asset cache from what the old scene needed to what the new one needs, and carries the hooks that
// run on the way in and out.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "startup/ALoadingItem.h"
#include "ui/SceneManager.h"

namespace game {

class ASceneProcessItem : public ALoadingItem {
 public:
  ASceneProcessItem(int sceneIndex, std::string sceneName, SceneResources resources)
      : CurrentSceneResource(std::move(resources)),
        m_sceneIndex(sceneIndex),
        m_sceneName(std::move(sceneName)) {}

  int SceneIndex() const { return m_sceneIndex; }
  const std::string& SceneName() const { return m_sceneName; }
  std::string SceneLoadingTips() const { return "Loading Scene"; }
  std::string Tips() const override { return "Loading Scene Resources"; }

  // In this order: the first two of the scene that is left, the others of the one that is entered.
  virtual Routine Exit_BeforeLoadingPanel() { return Pause(); }
  virtual Routine Exit_AfterLoadingPanel() { return Pause(); }
  virtual Routine Enter_BeforeShowScene() { return Pause(); }
  virtual Routine Enter_AfterShowScene() { return Pause(); }

 protected:
  using ProgressCallback = std::function<void(float)>;

  // The share of the registry's resources in the item's progress.
  virtual float LoadingRegistryResourceWeight() const { return 1; }
  virtual std::vector<std::string> GetRequireResourceNames() const;
  virtual Routine SceneResourceLoading(ProgressCallback progress);
  Routine LoadImpl() override;

  static Routine Pause();  // one frame

  SceneResources CurrentSceneResource;

 private:
  int m_sceneIndex;
  std::string m_sceneName;
};

}  // namespace game
