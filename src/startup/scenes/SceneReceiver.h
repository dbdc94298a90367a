#pragma once

#include "core/Game.h"
#include "engine/scene/Component.h"
#include "engine/scene/Operations.h"

namespace game {

// Lets timelines and animations change the scene.
class SceneReceiver : public Component {
 public:
  void LoadSelectScene();
  void LoadMainScene();
  void LoadLevel(int levelIndex);
  OPERATIONS(SceneReceiver, LoadSelectScene, LoadMainScene, LoadLevel)
};

}  // namespace game
