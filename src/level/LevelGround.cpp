/*
 * Finds places on the running level's map and puts traps there. It keeps no state: the tiles, the
 * bounds and the traps are asked of their managers on each call.
 */
#include "level/LevelGround.h"

#include "core/GlobalInfos.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

std::optional<Vec3> LevelGround::CraftPos(Int2 cell) {
  const Tile* tile = MapTile(cell);
  return tile ? std::optional(tile->CraftPos()) : std::nullopt;
}

Vec3 LevelGround::Center() { return GlobalInfos::Get(TerrainAttribute::BoundingBox).center; }

std::vector<Vec3> LevelGround::FreePlacesNearCenter(size_t count) {
  const TileGrid& tiles = TerrainManager::Instance().Tiles;
  std::vector<Vec3> places;
  for (const Int2 cell : tiles.Cells())
    if (const Tile* tile = tiles[cell]; tile && tile->IsRoad()) places.push_back(tile->CraftPos());
  // Roads at the same distance keep the grid's order.
  std::ranges::stable_sort(places, {}, [center = Center()](Vec3 place) { return Distance(place, center); });
  // There may be fewer than asked for: three roads give three places for a count of five.
  places.resize(std::min(places.size(), count));
  return places;
}

TrapBase* LevelGround::PlaceTrap(const TrapPlaceInfo& info, bool isAnimation, bool isPreset) {
  SceneObject* object =
      CraftPos({info.PositionX, info.PositionZ}) ? TrapManager::Instance().GetTrap(info.ID) : nullptr;
  if (!object) {
    Log::Error("Trap {0} can't be placed at ({1}, {2}).", info.ID, info.PositionX, info.PositionZ);
    return nullptr;
  }
  auto* trap = object->Get<TrapBase>();
  // Must come before Place, which isn't told the position.
  trap->TakePlace(info);
  trap->Place(isAnimation, isPreset);
  return trap;
}

}  // namespace game
