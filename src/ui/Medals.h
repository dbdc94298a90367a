// The pictures of what a level's result has earned.
#pragma once

#include <memory>

#include "core/GameTypes.h"

namespace game {

// isFull: with all candies.
std::shared_ptr<Sprite> MedalSprite(LevelMode mode, bool isFull);
// None below 1.
std::shared_ptr<Sprite> CupSprite(int cupIndex);

}  // namespace game
