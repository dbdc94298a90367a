// Which scene the game is in, and the way to another one.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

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
  Timeline6,
  LevelEditorScene,
};

class SceneManager : public TMonoSingleton<SceneManager> {
 public:
  static constexpr int kMainScene = -2;
  int SceneIndex() const { return currentLevelIndex; }
  void ChangeScene(SceneState newScene, int sceneIndex);

 private:
  int currentLevelIndex = kMainScene;
};

}  // namespace game
