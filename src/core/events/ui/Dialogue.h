// Dialogues.
#pragma once

#include "core/Game.h"

namespace game {

namespace UIEvent {

struct EndAVG {
  int avgID = 0;
};

}  // namespace UIEvent

}  // namespace game
