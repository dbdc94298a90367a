// The running level's map, for those who also exist without one: in the lab, or while a level is cleared
// away.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

class Tile;

// Vector2IntExt::Null, none and false outside the map, and without one.
Int2 MapCellAt(Vec3 place);
Tile* MapTile(Int2 cell);
bool IsRoadCell(Int2 cell);

// The height where thieves walk, which is the same on all cells; 0 without a map.
float WalkingHeight();
// Without a map the place stays as it is.
Vec3 OnWalkingHeight(Vec3 place);

}  // namespace game
