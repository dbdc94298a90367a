/*
 * Keeps the prototype's map: which tile stands on which cells, and how cells and world positions
 * turn into each other. Placing a tile copies it from TileManager, turns it, works out its
 * footprint from its transform and enters it both in Grids and in tileOccupancies, and these two
 * must stay in step. Occupy and Vacate are the pair that keeps them so; adding, moving and
 * clearing go through them. The tiles are children of MapRoot, whose collider is the floor that
 * the pointer's ray can hit.
 */
#include "editor/prototype/model/Terrain.h"

#include "editor/prototype/model/MapData.h"
#include "editor/prototype/model/Rounds.h"
#include "editor/prototype/model/TileManager.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Layers.h"

namespace game::prototype {

namespace {

// Follows the transform as it is now, so a tile has to be turned before its footprint is checked
// or occupied.
std::vector<Int2> TurnedFootprint(const Tile_& tile) {
  return Terrain::GetOccupancyByTransform(tile.Owner(), Terrain::GetTileOccupancy(tile.Info().Occupancy));
}

}  // namespace

// The collider is sized from BoundingBox, which reads the size of Grids.
Terrain::Terrain(int width, int length) : Grids({width, length}) {
  MapRoot = &GenColliderObject("MapRoot", "Untagged", interactLayer, {}, Vec3::One(), nullptr, true);
  MapRoot->Get<BoxCollider>()->SetCenter(BoundingBox().center);
  MapRoot->Get<BoxCollider>()->SetSize(BoundingBox().Size());
}

int Terrain::Init(const MapData& mapData, bool isEditor) {
  // True just once for each Terrain, so a later call moves the tiles that stand already instead of
  // copying new ones.
  const bool isFirst = !std::exchange(m_isInit, true);
  for (const auto& [id, center, rotation] : mapData.tileInfos) {
    if (isFirst) {
      AddTileToMap(id, center, rotation, isEditor);
      continue;
    }
    Tile_* tile = FindRecorded(id, center);
    // Stops at the first one missing: tiles earlier in the record are back in place by then, later
    // ones are not touched.
    if (!tile) return -1;
    MoveAndRotateTile(*tile, center, rotation, isEditor);
    // The abilities exist already, so this resets them.
    tile->Init();
  }
  return 0;
}

// Compares the cell of the first placement, not the present one, so a tile that was moved since is
// still found. Tiles placed with isEditor never get that cell.
Tile_* Terrain::FindRecorded(int id, Int2 center) const {
  for (const auto& [tile, cells] : tileOccupancies)
    if (tile->ID == id && tile->OriginCenterGridIndex == center) return tile;
  return nullptr;
}

void Terrain::Destroy() {
  // The list is emptied before the abilities end. The tiles' objects hang below MapRoot and go
  // with it.
  for (const auto& [tile, cells] : std::exchange(tileOccupancies, {})) tile->Destroy();
  MapRoot->SetActive(false);  // its start tiles send nobody in the rest of this frame
  engine::Destroy(MapRoot);
}

// Tiles

bool Terrain::AddTileToMap(int id, Int2 center, int rotation, bool isEditor) {
  // The cell is checked first, so that no copy is made for a place outside the map.
  Tile_* tile = VerifyGridIndex(center) ? TileManager::Instance().GetTile(id) : nullptr;
  if (!tile) return false;
  tile->Turn(rotation);
  tile->RotateRec = rotation;
  tile->GetTransform().SetParent(&MapRoot->GetTransform());
  tile->Owner().SetName(Format("{0} - {1}", CellText(center), tile->Owner().Name()));
  // Comes after Turn, because Fits reads the turned footprint. The refused copy is in neither
  // Grids nor the list, so destroying its object is enough.
  if (isEditor && !Fits(*tile, center)) {
    DestroyNow(&tile->Owner());
    return false;
  }
  Occupy(*tile, center);
  if (isEditor) return true;
  // Start tiles compare this cell with the one in the event, and FindRecorded looks for it.
  tile->OriginCenterGridIndex = center;
  tile->Init();
  return true;
}

bool Terrain::MoveAndRotateTile(Tile_& tile, Int2 center, int rotation, bool isEditor) {
  if (!tileOccupancies.Contains(&tile) || !VerifyGridIndex(center)) return false;
  const Int2 oldCenter = CellOf(tile);
  if (center == oldCenter && rotation == tile.RotateRec) return true;
  // Taken off its cells before the check, or the tile would stand in its own way when it moves by
  // less than its footprint.
  Vacate(tile);
  // Turns by the difference: from 1 to 3 is two quarters more. RotateRec keeps the old value until
  // the move is accepted, so a refusal can turn the same two quarters back.
  tile.Turn(rotation - tile.RotateRec);
  if (isEditor && !Fits(tile, center)) {
    tile.Turn(tile.RotateRec - rotation);
    Occupy(tile, oldCenter);
    return false;
  }
  tile.RotateRec = rotation;
  Occupy(tile, center);
  return true;
}

bool Terrain::MoveAndRotateTile(Tile_& tile, Vec3 position, int rotation, bool isEditor) {
  return MoveAndRotateTile(tile, Position2GridIndex(position), rotation, isEditor);
}

bool Terrain::ClearTileFromMap(Tile_& tile) {
  const std::vector<Int2>* cells = tileOccupancies.Find(&tile);
  if (!cells) {
    Log::Info("can not find tile {0}", tile.Owner().Name());
    return false;
  }
  // One cell with another tile on top is enough to refuse.
  if (std::ranges::any_of(*cells, [&](Int2 cell) { return Grids[cell].GetUpperTile() != &tile; }))
    return false;
  // Vacate looks the tile up with [], which would make a new entry if Remove came first.
  Vacate(tile);
  tileOccupancies.Remove(&tile);
  tile.Destroy();
  engine::Destroy(&tile.Owner());
  return true;
}

// Nobody has checked a tile that is placed for play: it may reach over the edge.
void Terrain::Occupy(Tile_& tile, Int2 center) {
  tile.GetTransform().SetPosition(GridIndex2Position(center));
  // A new tile gets its entry here, at the end of the order. For a known one the list must be
  // empty, as Vacate leaves it, since cells are only appended.
  std::vector<Int2>& cells = tileOccupancies[&tile];
  for (const Int2 offset : TurnedFootprint(tile))
    if (VerifyGridIndex(center + offset)) Grids[cells.emplace_back(center + offset)].SetTile(tile);
}

void Terrain::Vacate(Tile_& tile) {
  // Empties the list but keeps the entry, so a moved tile keeps its place in GetTiles.
  for (const Int2 cell : std::exchange(tileOccupancies[&tile], {})) Grids[cell].RemoveTile(tile);
}

std::vector<Tile_*> Terrain::GetTiles() const {
  std::vector<Tile_*> tiles;
  for (const auto& [tile, cells] : tileOccupancies) tiles.push_back(tile);
  return tiles;
}

// Places

Bounds Terrain::BoundingBox() const {
  // The box reaches one HalfSize up and down from a centre one HalfSize below zero, so its top is
  // the floor at height 0. The corner has negative x and positive z, hence the one changed sign.
  const Vec3 corner = TopLeftCornerPos();
  return {Vec3::Up() * -Grid::HalfSize, {-corner.x, Grid::HalfSize, corner.z}};
}

Vec3 Terrain::TopLeftCornerPos() const { return StepDirection(MapSize()) * -Grid::HalfSize; }

// Half a cell inwards from the corner: the middle of cell (0, 0).
Vec3 Terrain::TopLeftGridPos() const { return TopLeftCornerPos() + StepDirection({1, 1}) * Grid::HalfSize; }

Int2 Terrain::GetValidIndex(Int2 cell) const {
  // Needs at least one row and one column, since std::clamp wants its lower bound not above the
  // upper.
  return {std::clamp(cell.x, 0, MapSize().x - 1), std::clamp(cell.y, 0, MapSize().y - 1)};
}

Vec3 Terrain::GridIndex2Position(Int2 cell, bool alwaysValid) const {
  if (!alwaysValid && !VerifyGridIndex(cell)) return kNowhere;
  return TopLeftGridPos() + StepDirection(GetValidIndex(cell)) * Grid::Size;
}

Int2 Terrain::Position2GridIndex(Vec3 position, bool alwaysValid) const {
  // Far places end just outside the map.
  const auto along = [](float distance, int count) {
    // Clamped before the cast, because an infinite or huge float has no int value. Floor and not
    // truncation: -0.5 becomes -1, outside, where a plain cast would give cell 0. With 6 columns,
    // 2.5 cells gives 2 and 9 cells gives 6, just outside.
    return static_cast<int>(std::floor(Clamp(distance / Grid::Size, -1, static_cast<float>(count))));
  };
  const Vec3 fromCorner = position - TopLeftCornerPos();
  // Rows grow towards negative z, columns towards positive x.
  const Int2 cell{along(-fromCorner.z, MapSize().x), along(fromCorner.x, MapSize().y)};
  return VerifyGridIndex(cell) || alwaysValid ? GetValidIndex(cell) : Vector2IntExt::Null;
}

Vec3 Terrain::GetRaycastGridPosition(const Ray& ray) const {
  const RayHit hit =
      Physics::Raycast(ray.origin, ray.direction, Physics::kEndless, Layers::Mask({interactLayer}));
  return hit ? GridIndex2Position(Position2GridIndex(hit.point)) : kNowhere;
}

// Footprints

bool Terrain::VerifyPlacement(Int2 center, const std::vector<Int2>& offsets,
                              const std::function<bool(TileType_)>& validate) const {
  return std::ranges::all_of(offsets, [&](Int2 offset) {
    // The index check must come first, as it guards the access to Grids. An empty list of offsets
    // passes.
    return VerifyGridIndex(center + offset) && validate(Grids[center + offset].TileTypes);
  });
}

bool Terrain::Fits(const Tile_& tile, Int2 center) const {
  return VerifyGridIndex(center) && VerifyPlacement(center, TurnedFootprint(tile), [&](TileType_ current) {
           return Grid::VerifyPlacement(current, tile.Type());
         });
}

// Counts back from the middle cell, halves rounded down. A footprint of (3, 1) gives rows 1, 0 and
// -1; one of (2, 1) gives 1 and 0, so an even side reaches further on the positive side.
std::vector<Int2> Terrain::GetTileOccupancy(Int2 footprint) {
  std::vector<Int2> offsets;
  for (const Int2 step : CellRange(footprint))
    offsets.push_back(Int2{footprint.x / 2, footprint.y / 2} - step);
  return offsets;
}

// An offset's x runs along the object's own x axis and its y along the z axis. On an unturned
// object (1, 0) becomes (0, 1), one column to the right, and (0, 1) becomes (-1, 0), one row up.
std::vector<Int2> Terrain::GetOccupancyByTransform(const SceneObject& object, std::vector<Int2> offsets) {
  for (Int2& offset : offsets)
    offset = CellStep(object.GetTransform().TransformDirection(StepDirection({-offset.y, offset.x})));
  return offsets;
}

SceneObject& Terrain::GenColliderObject(std::string name, std::string tag, std::string_view layer,
                                        Vec3 position, Vec3 localScale, Transform* parent,
                                        bool keepWorldPosition) {
  SceneObject& object = SceneObject::Create(std::move(name));
  // Set before the parent: without keepWorldPosition the same numbers then count from the parent.
  object.GetTransform().SetPosition(position);
  object.GetTransform().SetLocalScale(localScale);
  object.GetTransform().SetParent(parent, keepWorldPosition);
  object.SetTag(std::move(tag));
  object.SetLayer(Layers::Find(layer));
  object.Add<BoxCollider>();
  return object;
}

std::string Terrain::ToString() const {
  std::string text;
  for (const Int2 cell : Grids.Cells())
    text += Grids[cell].ToString() + (cell.y + 1 < MapSize().y ? "\t" : "\t\n");
  return text;
}

}  // namespace game::prototype
