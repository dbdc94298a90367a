// The prototype's map: centred on the origin, with its floor at height 0. Cells are (row, column).
//
// isEditor: a tile is placed only where the layers allow it, and does nothing. Otherwise it is placed for
// play, without a check, and gets its abilities.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "editor/prototype/model/Grid.h"
#include "levelmap/Grid.h"

namespace game::prototype {

class MapData;

// What is no place: Vector3Ext::IsValid is false for it.
constexpr Vec3 kNowhere{-INFINITY, -INFINITY, -INFINITY};

class Terrain {
 public:
  static constexpr const char* interactLayer = "Terrain";

  Terrain(int width, int length);
  Ref<SceneObject> MapRoot;
  game::Grid<Grid> Grids;

  // Places the record's tiles. From the second call on it puts them back instead, and gives -1 when one is
  // missing.
  int Init(const MapData& mapData, bool isEditor);
  void Destroy();

  bool AddTileToMap(int id, Int2 center, int rotation, bool isEditor);
  bool MoveAndRotateTile(Tile_& tile, Int2 center, int rotation, bool isEditor);
  bool MoveAndRotateTile(Tile_& tile, Vec3 position, int rotation, bool isEditor);
  // Only one that is on top in all its cells.
  bool ClearTileFromMap(Tile_& tile);
  // In the order in which they were placed.
  std::vector<Tile_*> GetTiles() const;

  Int2 MapSize() const { return Grids.Size(); }
  Bounds BoundingBox() const;
  Vec3 TopLeftCornerPos() const;
  Vec3 TopLeftGridPos() const;
  bool VerifyGridIndex(Int2 cell) const { return Grids.Contains(cell); }
  Int2 GetValidIndex(Int2 cell) const;
  // Outside the map: the nearest cell with alwaysValid, else kNowhere and Vector2IntExt::Null.
  Vec3 GridIndex2Position(Int2 cell, bool alwaysValid = false) const;
  Int2 Position2GridIndex(Vec3 position, bool alwaysValid = false) const;
  Int2 CellOf(const Tile_& tile) const { return Position2GridIndex(tile.GetTransform().Position()); }
  // The middle of the cell that the ray hits.
  Vec3 GetRaycastGridPosition(const Ray& ray) const;

  bool VerifyPlacement(Int2 center, const std::vector<Int2>& offsets,
                       const std::function<bool(TileType_)>& validate) const;
  // Whether the tile may stand there, as it is turned now.
  bool Fits(const Tile_& tile, Int2 center) const;
  // The offsets of a footprint from its centre, and the same as steps on the map for an object that is
  // turned.
  static std::vector<Int2> GetTileOccupancy(Int2 footprint);
  static std::vector<Int2> GetOccupancyByTransform(const SceneObject& object, std::vector<Int2> offsets);

  static SceneObject& GenColliderObject(std::string name, std::string tag, std::string_view layer,
                                        Vec3 position, Vec3 localScale, Transform* parent,
                                        bool keepWorldPosition);
  std::string ToString() const;

 private:
  void Occupy(Tile_& tile, Int2 center);
  void Vacate(Tile_& tile);
  Tile_* FindRecorded(int id, Int2 center) const;

  OrderedMap<Tile_*, std::vector<Int2>> tileOccupancies;
  bool m_isInit = false;
};

}  // namespace game::prototype
