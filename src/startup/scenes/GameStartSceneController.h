#pragma once

#include "core/TMonoSingleton.h"

namespace game {

// Of the first scene: shows the splash, and then wakes the child "Main", whose SceneManager starts the game.
class GameStartSceneController : public TSceneSingleton<GameStartSceneController> {
 public:
  void OnCreate() override;
  void OnStart() override;
  void SetCompletedInit() { m_isInit = true; }

 private:
  void OnSplashCompleted();
  Ref<SceneObject> m_hotfixRoot;
  bool m_isInit = false;
};

}  // namespace game
