// What cards, props and scenery ask of the running level's map.
#pragma once

#include <optional>
#include <vector>

#include "core/GameTypes.h"
#include "engine/base/Math.h"

namespace game {
class TrapBase;
}

namespace game::LevelGround {

// Where things stand on a cell; none when the map has no such cell.
std::optional<Vec3> CraftPos(Int2 cell);
Vec3 Center();
// The roads nearest to it: what drops there is lost neither in a wall nor in water.
std::vector<Vec3> FreePlacesNearCenter(size_t count);
// For nothing, and whatever the rules say. None, with an error in the log, when there is no such trap or
// cell.
TrapBase* PlaceTrap(const TrapPlaceInfo& info, bool isAnimation = true, bool isPreset = false);

}  // namespace game::LevelGround
