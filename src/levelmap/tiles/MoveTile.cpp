/*
 * Finds a moving wall's cell and sums up its four sides, leaving out its own place; HoldType::None
 * is neither free nor taken there.
 */
#include "levelmap/tiles/MoveTile.h"

#include "levelmap/TerrainManager.h"

namespace game {

Int2 MoveTile::GetIndex() const {
  return tile ? TerrainManager::Instance().Position2GridIndex(tile->Position()) : Vector2IntExt::Null;
}

bool MoveTile::IsHoldAllWall() const {
  return std::count(isHold_Wall.begin(), isHold_Wall.end() - 1, HoldType::Empty) == 0;
}

bool MoveTile::IsHoldOneWall() const {
  return std::count(isHold_Wall.begin(), isHold_Wall.end() - 1, HoldType::Hold) > 0;
}

}  // namespace game
