// Which scene the game is in, and the way to another one.
#pragma once

#include <memory>
#include <set>
#include <string>

#include "core/TMonoSingleton.h"

namespace game {

class ASceneProcessItem;

// The places of scenes: story levels have their id - 1, lessons count from 20000 and challenges from 30000.
namespace SceneIndex {
constexpr int MainScene = -2, LevelSelecting = -1, Other = -3, FirstEnter = -4;
constexpr int Tutorial = 20000, Dare = 30000;
}  // namespace SceneIndex

enum class SceneState {
  None,
  MainScene,
  LevelSelectingScene,
  TutorialLevelScene,
  NormalLevelScene,
  DareLevelScene,
  FirstEnterScene,
  EndingScene,
  Timeline1,
  Timeline2,
  Timeline3,
  Timeline4,
  Timeline5,
  Timeline6,  // the second timeline of Timeline5's scene
  LevelEditorScene,
};
ENUM_NAMES(SceneState, None, MainScene, LevelSelectingScene, TutorialLevelScene, NormalLevelScene,
           DareLevelScene, FirstEnterScene, EndingScene, Timeline1, Timeline2, Timeline3, Timeline4,
           Timeline5, Timeline6, LevelEditorScene)

// The addresses that the cache holds for the current scene.
using SceneResources = std::shared_ptr<std::set<std::string>>;

// What is special about one change of the scene.
struct CommonSceneLoadingParams {
  bool UseLoadingPanel = true;
  bool UseOpenSceneMask = true;  // a mask uncovers the new scene
  bool AutoEnterScene = true;    // otherwise it waits for ActiveScene
  bool LoadNewScene = true;
  std::shared_ptr<ASceneProcessItem> ExitSceneItem;  // none at the start
  std::shared_ptr<ASceneProcessItem> EnterSceneItem;
};

// How a change is carried out. The scenes lie above, and register it.
struct SceneLoader {
  // Throws for an index that doesn't exist.
  std::shared_ptr<ASceneProcessItem> (*MakeStep)(SceneState scene, int sceneIndex, SceneResources resources);
  void (*StartGame)(bool isEditorMode, CommonSceneLoadingParams params);
  void (*ChangeScene)(CommonSceneLoadingParams params);
};

class SceneManager : public TMonoSingleton<SceneManager> {
 public:
  static bool Register(SceneLoader loader) {
    s_loader = loader;
    return true;
  }

  bool isEditorMode = false;  // starts the editor of the levels instead of the game
  FIELDS(SceneManager, isEditorMode)

  // Of the scene that the game is in or on its way to.
  int SceneIndex() const { return currentLevelIndex; }

  // Only levels need an index. Throws for one that doesn't exist, and for a kind that can't be entered.
  void ChangeScene(SceneState newScene, int sceneIndex = -1);
  void ChangeScene(SceneState newScene, int sceneIndex, CommonSceneLoadingParams manualParams);

  // A story level or a lesson.
  void TryEnterLevelScene(int sceneIndex);
  void EnterDareLevelScene(int sceneIndex);
  // The way back from a level, which may lead past a cut-scene. From the editor's tests it leads to the
  // editor.
  void TryEnterLevelSelectingSecen();

  void OnStart() override;
  void OnApplicationPause(bool paused) override;

 private:
  void TryEnterFirstScene();
  bool ShowEndTimeline();
  CommonSceneLoadingParams Prepare(SceneState newScene, int sceneIndex, CommonSceneLoadingParams params);

  static inline SceneLoader s_loader{};

  int currentLevelIndex = -100;
  SceneResources CurSceneRes = std::make_shared<std::set<std::string>>();
  SceneState currentScene = SceneState::None;
  std::shared_ptr<ASceneProcessItem> m_step;  // of the current scene
};

}  // namespace game
