// A wall that moves along its track.
#pragma once

#include <array>

#include "core/Game.h"
#include "engine/scene/Transform.h"

namespace game {

// Whether a place for a trap is taken, free, or not there at all.
enum class HoldType { Hold, Empty, None };

class MoveTile {
 public:
  Ref<Transform> tile;

  // Its sides as TrapMapUnit counts them, turning with the wall; the last one is the wall's own place.
  std::array<HoldType, 5> isHold_Wall{HoldType::Empty, HoldType::Empty, HoldType::Empty, HoldType::Empty,
                                      HoldType::Empty};
  HoldType IsHold_Wall(int side) const { return isHold_Wall[static_cast<size_t>(side)]; }
};

}  // namespace game
