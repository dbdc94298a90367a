// The choice of cards during a level.
#pragma once

#include <vector>

#include "core/Game.h"

namespace game {

namespace RogueCardEvent {

struct RogueCard_Show {
  std::vector<int> cardIDs;
};
struct RogueCard_Get {
  int cardID = 0;
  int payType = 0;
  bool isFreshed = false;
};

}  // namespace RogueCardEvent

}  // namespace game
