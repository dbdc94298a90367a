// Cells that are made dearer for one planner, so that not everybody takes the same way.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

struct VirtualObstacle {
  Int2 cell;
  int cost = 0;
};

// Some of the level's candidates, at least as many as the level says. The shared generator decides: whoever
// seeds it alike gets the same ones.
std::vector<VirtualObstacle> GetRandomVirtualObstacles();
// The same ones for all who are born on the cell in that round of this run.
std::vector<VirtualObstacle> GetVirtualObstacles(Int2 bornCell, int round);

}  // namespace game
