#include "level/LevelGround.h"

#include "core/GlobalInfos.h"
#include "levelmap/Tile.h"

namespace game {

std::optional<Vec3> LevelGround::CraftPos(Int2 cell) {
  const auto* tiles = GlobalInfos::Get<const TileGrid*>(TerrainAttribute::Tiles);
  if (!tiles || !tiles->Contains(cell) || !(*tiles)[cell]) return std::nullopt;
  return (*tiles)[cell]->CraftPos();
}

float LevelGround::Height() { return CraftPos({0, 0}).value_or(Vec3()).y; }

Vec3 LevelGround::Center() { return GlobalInfos::Get<Bounds>(TerrainAttribute::BoundingBox).center; }

}  // namespace game
