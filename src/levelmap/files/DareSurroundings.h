// A challenge's map comes without a scene: this gives it water, banks, an outer edge and some things around
// it.
#pragma once

#include "levelmap/Tile.h"

namespace game {

void BuildDareSurroundings(const TileGrid& tiles, Transform& root);

}  // namespace game
