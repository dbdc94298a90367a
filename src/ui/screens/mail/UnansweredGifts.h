#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Task.h"

namespace game {

enum class PropComeFromType;

// Gifts of mails and codes that the player has claimed. The answer may have got lost, perhaps as the game
// ended, or come late.
struct UnansweredGifts {
  // Claims those again that haven't come, and shows what the player hasn't seen.
  static Task<> AskAgain();
  // What the server has granted, as ids with counts. Who is in a level sees it when he is back on the globe.
  static void Give(const std::vector<Int2>& gifts, PropComeFromType source);
};

}  // namespace game
