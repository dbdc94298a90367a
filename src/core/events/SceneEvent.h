// Changes of the scene.
#pragma once

#include <string>

#include "core/Signal.h"

namespace game {

enum class LevelMode;

namespace SceneEvent {

struct BeginLoading : Signal {};
struct EndLoading : Signal {};
struct EnterScene {
  int SceneIndex = 0;
};
struct EndOpeningScene {
  bool IsSkip = false;
};
struct ClickToLevel {
  int LevelIndex = 0;
  std::string FromPage;
  LevelMode Mode{};
};

}  // namespace SceneEvent

}  // namespace game
