// The globe, where levels are chosen.
#pragma once

#include <string>

#include "core/Signal.h"

namespace game {

namespace UIEvent {

struct UnlockNextLevel : Signal {};
struct SelectLevel {
  int levelID = 0;
};
struct ArrowToLevelTag {
  int levelID = 0;
};
struct OnSelectLevelTag {
  Toggle* levelToggle = nullptr;
  bool isOn = false;
  std::string levelText;
};

}  // namespace UIEvent

}  // namespace game
