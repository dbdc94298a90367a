// Pause and speed of a level.
#pragma once

#include "core/Signal.h"

namespace game {

namespace UIEvent {

// One listens.
struct Resume : Signal {};
struct UIPause : Signal {};
struct OnPauseOperation : Signal {};
struct OnAccelerateOperation {
  float TimeFactor = 0;
};

}  // namespace UIEvent

}  // namespace game
