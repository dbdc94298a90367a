#include "core/SceneManager.h"

#include "engine/base/Log.h"

namespace game {

// The main scene is the only one yet.
void SceneManager::ChangeScene(SceneState newScene, int) {
  if (newScene != SceneState::MainScene) Log::Warning("There is no other scene than the main one yet.");
}

}  // namespace game
