// Which steps and which process belong to each kind of scene.
#include "startup/GameEntryLoadingProcess.h"
#include "startup/LevelEditorEntryLoadingProcess.h"
#include "startup/scenes/LevelSceneItems.h"
#include "startup/scenes/MenuSceneItems.h"

namespace game {

namespace {

// sceneIndex matters only for the tutorial, normal and dare levels; the other steps don't take it.
std::shared_ptr<ASceneProcessItem> MakeStep(SceneState scene, int sceneIndex, SceneResources resources) {
  switch (scene) {
    case SceneState::MainScene:
      return std::make_shared<MainSceneProcessItem>(resources);
    case SceneState::LevelSelectingScene:
      return std::make_shared<LevelSelectingSceneProcessItem>(resources);
    case SceneState::TutorialLevelScene:
      return std::make_shared<TutorialLevelSceneProcessItem>(sceneIndex, resources);
    case SceneState::NormalLevelScene:
      return std::make_shared<LevelSceneProcessItem>(sceneIndex, resources);
    case SceneState::DareLevelScene:
      return std::make_shared<DareLevelSceneProcessItem>(sceneIndex, resources);
    case SceneState::FirstEnterScene:
      return std::make_shared<FirstEnterGameSceneProcessItem>(resources);
    case SceneState::EndingScene:
      return std::make_shared<EndingSceneProcessItem>(resources);
    case SceneState::LevelEditorScene:
      return std::make_shared<LevelEditorSceneProcessItem>(resources);
    // Has no scene of its own: it plays index 1, the second timeline, in the scene "Timeline5".
    case SceneState::Timeline6:
      return std::make_shared<TimelineProcessItem>(resources, "Timeline5", 1);
    // Every kind not named above is taken for a timeline: its scene bears the name of the enum
    // value, and the first timeline there is played.
    default:
      return std::make_shared<TimelineProcessItem>(resources, ToText(scene), 0);
  }
}

// Makes a scene object named after the process class and starts the process on it; the params are
// moved along, not copied.
template <class TProcess>
void Start(CommonSceneLoadingParams params) {
  SceneObject::Create(ClassOf<TProcess>().fullName).template Add<TProcess>().StartLoading(std::move(params));
}

void StartGame(bool isEditorMode, CommonSceneLoadingParams params) {
  if (isEditorMode)
    Start<LevelEditorEntryLoadingProcess>(std::move(params));
  else
    Start<GameEntryLoadingProcess>(std::move(params));
}

}  // namespace

// Registered at program start: how to make a step, how to start the game and how to change the
// scene, in this order.
AT_START(SceneManager::Register({&MakeStep, &StartGame, &Start<CommonSceneLoadingProcess>}));

}  // namespace game
