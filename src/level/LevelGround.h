// What cards, props and scenery ask of the running level's map.
#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game::LevelGround {

// Where things stand on a cell; none when the map has no such cell.
std::optional<Vec3> CraftPos(Int2 cell);
// That of the first cell; 0 without a map.
float Height();
Vec3 Center();

}  // namespace game::LevelGround
