// Dialogues.
#pragma once

#include "core/Game.h"

namespace game {

namespace AVGEvent {

struct AVGNext {
  int select = 0;
};

}  // namespace AVGEvent

}  // namespace game
