// Looks ahead whether the game can play a level's saved map.
#pragma once

#include <string>

#include "core/GameTypes.h"

namespace game::LevelCheck {

struct Obstacle {
  std::string told;      // what the designer still has to do, or nothing
  bool isFinal = false;  // the level can't even begin
};
Obstacle FindObstacle(int level, LevelMode mode);
// Whether a challenge's map has an entrance and candy. Without these it can't begin.
bool HasEnds(const std::string& challenge);
// Whether thieves can walk from cell to cell on a map that is written like a level's file.
bool HasWay(const std::string& map, Int2 from, Int2 goal);

}  // namespace game::LevelCheck
