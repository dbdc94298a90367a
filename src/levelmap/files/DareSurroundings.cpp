/*
 * Places copies of registry tiles under the root, at offsets worked out from cells and their
 * sides. The faces between land and water come from comparing neighbours, the edge and the
 * decoration from a walk around the border. The grid is only read and no copy is remembered, so a
 * second call adds a second set. A key without a template leaves its piece out, and the rest goes
 * on.
 */
#include "levelmap/files/DareSurroundings.h"

#include "engine/base/Random.h"
#include "levelmap/files/SecenTileInfoRegistry.h"
#include "levelmap/files/TerrainDataParser.h"

namespace game {

namespace {

struct CellSide {
  Int2 cell;
  int side;
};

SceneObject* PlaceDareTile(const std::string& key, Transform& root, Vec3 fromRoot, float degrees) {
  const auto source = SecenInfoConfig::GetDareTileReference(key);
  return source ? &CopyTile(*source, root, fromRoot, degrees) : nullptr;
}

void PlaceWaterSurface(Int2 size, Transform& root) {
  // Half the size is the middle of the map. The quarter turn lays the tile's local x across the
  // rows, so the scale below takes size.x for x.
  SceneObject* water = PlaceDareTile("Water", root, StepDirection(size) * 0.5f + Vec3(0, -0.75f, 0), 90);
  if (!water) return;
  water->SetName("WaterSurface");
  water->SetTag("Water");
  water->GetTransform().SetLocalScale({static_cast<float>(size.x), 1, static_cast<float>(size.y)});
}

void PlaceWallFaces(const std::vector<CellSide>& faces, float height, const std::string& key,
                    Transform& root) {
  for (const auto& [cell, side] : faces) {
    // The cell's middle, moved half a cell towards the side, is its edge. Sides 0, 1, 2 and 3 turn
    // by 90, 180, 270 and 0 degrees.
    const Vec3 place = StepDirection(cell) + Vec3(0.5f, height, -0.5f) + Tile::GetWallDiraction(side) * 0.5f;
    PlaceDareTile(key, root, place, static_cast<float>((side + 1) % 4 * 90));
  }
}

std::vector<CellSide> BanksOf(const TileGrid& tiles) {
  std::vector<CellSide> banks;
  for (const Int2 cell : tiles.Cells())
    for (int side = 0; side < 4; ++side) {
      const Tile* neighbor = tiles.Find(cell + CellStep(Tile::GetWallDiraction(side)));
      if (!tiles[cell]->IsWater() && neighbor && neighbor->IsWater()) banks.push_back({cell, side});
    }
  return banks;
}

// Clockwise from the upper left corner.
std::vector<CellSide> BorderOf(Int2 size) {
  // A corner comes up once for each of its sides: 2 by 3 cells give 3 + 2 + 3 + 2 = 10 entries.
  std::vector<CellSide> border;
  for (int column = 0; column < size.y; ++column) border.push_back({{0, column}, 0});
  for (int row = 0; row < size.x; ++row) border.push_back({{row, size.y - 1}, 1});
  for (int column = size.y; column-- > 0;) border.push_back({{size.x - 1, column}, 2});
  for (int row = size.x; row-- > 0;) border.push_back({{row, 0}, 3});
  return border;
}

void PlaceBorder(const TileGrid& tiles, Transform& root) {
  std::vector<CellSide> land, water;
  for (const CellSide face : BorderOf(tiles.Size()))
    if (tiles[face.cell]->type != TileType::DecorativeWall)
      (tiles[face.cell]->IsWater() ? water : land).push_back(face);
  PlaceWallFaces(land, -0.5f, "D_WallFace", root);
  PlaceWallFaces(water, -0.75f, "D_WaterSideWall", root);
}

// Some cells away from every other cell of the border.
void PlaceDecoration(const TileGrid& tiles, Transform& root) {
  const Int2 size = tiles.Size();
  std::vector<Int2> spots;
  for (auto [spot, side] : BorderOf(size)) {
    if (side == 3 && tiles[spot]->type == TileType::DecorativeWall) continue;
    if (Random::Range(1, 3) == 1) continue;
    // With 10 rows the last is row 9, and side 2 moves its spots to row 11 or further, so row 10
    // stays free.
    const int beyond = side == 2 ? size.x : size.y;
    const int distant =
        side == 0 || side == 3 ? Random::Range(-5, -2) : Random::Range(beyond + 1, beyond + 4);
    (side % 2 == 0 ? spot.x : spot.y) = distant;
    spots.push_back(spot);
  }
  for (const Int2 spot : spots) {
    const Vec3 shift{Random::Value(), Random::Value(), -Random::Value()};
    const auto degrees = static_cast<float>(90 * Random::Range(0, 4));
    PlaceDareTile("DecorativeWall", root, StepDirection(spot) + shift, degrees);
  }
}

}  // namespace

void BuildDareSurroundings(const TileGrid& tiles, Transform& root) {
  PlaceWaterSurface(tiles.Size(), root);
  PlaceWallFaces(BanksOf(tiles), -0.5f, "D_WallFace", root);
  PlaceBorder(tiles, root);
  PlaceDecoration(tiles, root);
}

}  // namespace game
