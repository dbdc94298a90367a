// The steps of all scenes that hold a level.
#pragma once

#include "startup/scenes/ASceneProcessItem.h"
#include "ui/IUIView.h"

namespace game {

// Describes the loading steps of story levels, lessons, challenges and the editor. The first three
// share one loading path and differ in their scene names, enemy lists and hooks, while the editor
// has no level to load ahead.
class LevelSceneProcessItem : public ASceneProcessItem {
 public:
  // Throws for an index that names no level.
  LevelSceneProcessItem(int sceneIndex, SceneResources resources)
      : LevelSceneProcessItem(sceneIndex, GetSceneName(sceneIndex), std::move(resources)) {}

  Routine Exit_BeforeLoadingPanel() override;
  Routine Enter_BeforeShowScene() override;

 protected:
  // For subclasses that find the scene name in another way. It must not be empty.
  LevelSceneProcessItem(int sceneIndex, std::string sceneName, SceneResources resources);
  // The last fifth is for the stage files, effects and corpse pieces.
  float LoadingRegistryResourceWeight() const override { return 0.8f; }
  Routine SceneResourceLoading(ProgressCallback progress) override;
  // The enemies of a stage.
  virtual std::set<int> GetEnemyList(int levelID) const;

 private:
  // Static, because it runs before the base class is built.
  static std::string GetSceneName(int sceneIndex);
};

// A lesson. The opening comic comes before it.
class TutorialLevelSceneProcessItem : public LevelSceneProcessItem {
 public:
  TutorialLevelSceneProcessItem(int sceneIndex, SceneResources resources);
  Routine Enter_BeforeShowScene() override;
  Routine Enter_AfterShowScene() override;

 private:
  // Set by Enter_BeforeShowScene, waited for by Enter_AfterShowScene.
  OpenedView m_comics;
};

// A challenge.
class DareLevelSceneProcessItem : public LevelSceneProcessItem {
 public:
  DareLevelSceneProcessItem(int sceneIndex, SceneResources resources);
  // Replaces the story step, so LevelManager::OnEnter isn't called from here.
  Routine Enter_BeforeShowScene() override { return Pause(); }
  Routine Enter_AfterShowScene() override;

 protected:
  std::set<int> GetEnemyList(int levelID) const override;
};

class LevelEditorSceneProcessItem : public ASceneProcessItem {
 public:
  // One fixed scene, so there is no index to check and nothing to throw.
  explicit LevelEditorSceneProcessItem(SceneResources resources)
      : ASceneProcessItem(SceneIndex::Other, "TerrainEditScene", std::move(resources)) {}
  Routine Enter_BeforeShowScene() override;
  Routine Enter_AfterShowScene() override;

 protected:
  std::vector<std::string> GetRequireResourceNames() const override;
};

}  // namespace game
