#pragma once

#include <vector>

namespace game {

// The trap packs that the player tries out in a level.
struct TryUseTrapPackLevelInfo {
  std::vector<int> trailTraps;     // lent until the level ends
  std::vector<int> replacedTraps;  // the player's own, in whose place they came along
  bool hasAllTrapPacks = false;
  bool tryMoreFlag = false;
  bool hasBoughtPack = false;
};

}  // namespace game
