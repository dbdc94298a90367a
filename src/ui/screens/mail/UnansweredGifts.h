#pragma once

#include "engine/scene/Task.h"

namespace game {

// Gifts of mails and codes that the player has claimed, and whose answers got lost, perhaps as the game
// ended.
struct UnansweredGifts {
  // Claims them again. What comes is given, and shown one after the other.
  static Task<> AskAgain();
};

}  // namespace game
