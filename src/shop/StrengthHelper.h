// Draws materials for growing traps.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

struct StrengthHelper {
  // The screwdriver of some trap that the player can get; the first draws those that the player has a use for
  // before others.
  static int RandomOneOwnedBreakTool();
  static int RandomOneBreakTool();
  // Ids with how often they were drawn.
  static std::vector<Int2> RandomMultipleLowCrystal(int num);
  static std::vector<Int2> RandomMultipleHighCrystal(int num);
};

}  // namespace game
