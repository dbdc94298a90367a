/*
 * Hands each call on to SceneManager, which also judges the level index: a negative one changes
 * nothing.
 */
#include "startup/scenes/SceneReceiver.h"

#include "ui/SceneManager.h"

namespace game {

REGISTER_CLASS(SceneReceiver)

void SceneReceiver::LoadSelectScene() { SceneManager::Instance().TryEnterLevelSelectingSecen(); }
void SceneReceiver::LoadMainScene() { SceneManager::Instance().ChangeScene(SceneState::MainScene); }
void SceneReceiver::LoadLevel(int levelIndex) { SceneManager::Instance().TryEnterLevelScene(levelIndex); }

}  // namespace game
