// A cell of the running level's map.
#pragma once

#include "core/GlobalInfos.h"
#include "engine/scene/Transform.h"
#include "levelmap/Grid.h"

namespace game {

class MoveTile;

enum class TileType { Road, NormalWall, DecorativeWall, Water, MoveWall, Sky, ArtificialWall, Other, Max };

class Tile {
 public:
  static inline Ref<Transform> Root;  // of the terrain

  TileType type = TileType::Road;
  Vec3 LocalTilePosition;        // of the middle of the cell's cube, from the terrain's root
  MoveTile* moveTile = nullptr;  // that stands on it now

  Vec3 TilePosition() const { return Root ? Root->Position() + LocalTilePosition : LocalTilePosition; }
  // Where things stand on it.
  Vec3 CraftPos() const {
    return TilePosition() + Vec3(0, GlobalInfos::Get<float>(TerrainAttribute::HalfSize), 0);
  }
  bool IsWater() const { return type == TileType::Water; }
  bool IsSky() const { return type == TileType::Sky; }
};

// The attribute TerrainAttribute::Tiles is a pointer to one; none while there is no map.
using TileGrid = Grid<Tile*>;

}  // namespace game
