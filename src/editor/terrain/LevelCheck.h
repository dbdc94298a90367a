// Looks ahead whether the game can play a level's saved map.
#pragma once

#include <string>

#include "core/GameTypes.h"

namespace game::LevelCheck {

// What the designer still has to do, or nothing.
std::string FindObstacle(int level, LevelMode mode);

}  // namespace game::LevelCheck
