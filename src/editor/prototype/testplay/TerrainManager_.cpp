/*
 * Builds the map of a test and passes its ground on in two forms: as cells for the game's
 * TerrainManager and as a weighted graph for pathfinding. Init makes or restores the Terrain and
 * then shares the cells. The four boundary walls are made once and only switched on, fitted to the
 * map, or off.
 */
#include "editor/prototype/testplay/TerrainManager_.h"

#include "editor/prototype/model/MapData.h"
#include "levelmap/TerrainManager.h"

namespace game::prototype {

namespace {

TileType GameTypeOf(const Tile_* top) {
  // Only the topmost tile decides; a cell without one counts as sky.
  if (!top) return TileType::Sky;
  switch (top->Type()) {
    case TileType_::Water:
      return TileType::Water;
    case TileType_::NormalWall:
    case TileType_::MoveWall:
      return TileType::NormalWall;
    case TileType_::DecorativeWall:
      return TileType::DecorativeWall;
    default:
      return TileType::Road;
  }
}

}  // namespace

void TerrainManager_::OnCreate() {
  TMonoSingleton<TerrainManager_>::OnCreate();
  for (Ref<SceneObject>& wall : Boundaries)
    wall = &Terrain::GenColliderObject("Boundary", "Wall", "Wall", {}, Vec3::One(), &GetTransform(), true);
  SetBoundariesActive(false);
}

void TerrainManager_::Init(const MapData& mapData) {
  // Width and length are read only for a new map, so a record of another size needs Destroy first.
  if (!Terrain) {
    Terrain.emplace(mapData.width, mapData.length);
    SetBoundariesActive(true);
  }
  Terrain->Init(mapData, false);
  ShareCells();
}

void TerrainManager_::Destroy() {
  if (Terrain) Terrain->Destroy();
  Terrain.reset();
  SetBoundariesActive(false);
  TerrainManager::Instance().Clear();
}

void TerrainManager_::SetBoundariesActive(bool isOn) {
  constexpr float kHeight = 8, kThickness = 3;
  constexpr Vec3 kSides[] = {{0, 0, 1}, {0, 0, -1}, {1, 0, 0}, {-1, 0, 0}};
  for (const Ref<SceneObject>& wall : Boundaries) wall->SetActive(isOn);
  // OnCreate and Destroy come here without a Terrain, so it must not be read when switching off.
  if (!isOn) return;
  const Vec3 middle = Terrain->BoundingBox().center + Vec3::Up() * (kHeight / 2),
             size = Terrain->BoundingBox().Size();
  for (size_t i = 0; i < Boundaries.size(); ++i) {
    Transform& wall = Boundaries[i]->GetTransform();
    // Moves each wall out by half the map and half its own thickness. A map 12 wide puts the right
    // wall at (12 + 3) / 2 = 7.5, from 6 to 9, so its inner face meets the edge.
    wall.SetPosition(middle + kSides[i] * (size + Vec3::One() * kThickness) / 2);
    wall.SetLocalScale(kSides[i].x == 0 ? Vec3(size.x, kHeight, kThickness)
                                        : Vec3(kThickness, kHeight, size.z));
  }
}

void TerrainManager_::ShareCells() const {
  const TileGrid tiles(Terrain->MapSize());
  TerrainManager::Instance().InitBare(tiles, Terrain->TopLeftCornerPos());
  // A snapshot of the tiles as they stand, which is why Init repeats it after restoring them.
  for (const Int2 cell : tiles.Cells()) {
    tiles[cell]->type = GameTypeOf(Terrain->Grids[cell].GetUpperTile());
    tiles[cell]->SetObstacleWeight(Terrain->Grids[cell].MaxWeight());
  }
}

// Needs a Terrain, so Init comes first. The graph is a copy and doesn't follow later moves.
Graph TerrainManager_::PathfindingGraph() const {
  Graph graph(Terrain->MapSize());
  for (const Int2 cell : graph.weight.Cells()) {
    graph.position[cell] = Terrain->GridIndex2Position(cell);
    graph.weight[cell] = Terrain->Grids[cell].MaxWeight();
  }
  return graph;
}

}  // namespace game::prototype
