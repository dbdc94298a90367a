/*
 * Passes questions to the TerrainManager if there is one, and gives the empty answers otherwise.
 * Heights are read from cell (0, 0), so an unbuilt map also leaves a place as it is.
 */
#include "levelmap/MapPlaces.h"

#include "core/MathExt.h"
#include "levelmap/TerrainManager.h"

namespace game {

Int2 MapCellAt(Vec3 place) {
  return TerrainManager::Exists() ? TerrainManager::Instance().Position2GridIndex(place)
                                  : Vector2IntExt::Null;
}

Tile* MapTile(Int2 cell) {
  return TerrainManager::Exists() ? TerrainManager::Instance().GetTile(cell) : nullptr;
}

bool IsRoadCell(Int2 cell) {
  const Tile* tile = MapTile(cell);
  return tile && tile->IsRoad();
}

float WalkingHeight() { return OnWalkingHeight({}).y; }

Vec3 OnWalkingHeight(Vec3 place) {
  if (const Tile* first = MapTile({0, 0})) place.y = first->CraftPos().y;
  return place;
}

}  // namespace game
