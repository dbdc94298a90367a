#include "startup/scenes/GameStartSceneController.h"

#include "startup/screens/SplashView.h"

namespace game {

REGISTER_CLASS(GameStartSceneController)

// Before the child's own hooks: nothing of the game may wake yet.
void GameStartSceneController::OnCreate() {
  TSceneSingleton<GameStartSceneController>::OnCreate();
  if (Transform* main = GetTransform().Find("Main")) {
    m_hotfixRoot = &main->Owner();
    m_hotfixRoot->SetActive(false);
  }
}

void GameStartSceneController::OnStart() {
  SplashView* splash = GetComponentInChildren<SplashView>(true);
  if (!splash) return;  // somebody has asked for a controller in another scene
  splash->Owner().SetActive(true);
  splash->SetCallback({this, &GameStartSceneController::OnSplashCompleted});
  splash->Play();
}

void GameStartSceneController::OnSplashCompleted() { m_hotfixRoot->SetActive(true); }

}  // namespace game
