// How tiles come onto the grid and leave it. All cells that a tile covers name its object and its parameters;
// its own cell, the pivot, lists the others, and they name the pivot as their parent.
#include "config/CfgManager.h"
#include "config/TileTables.h"
#include "editor/TerrainEditManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "levelmap/files/TerrainDataParser.h"
#include "levelmap/files/TileLoader.h"
#include "levelmap/files/WaterMesh.h"

namespace game {

namespace {

using TileModeTranslation::Mode2Layer;

// Gives null for no tile, and callers also expect null for a tile without a row, so each of them
// checks the result before reading it.
const TileInfo* RowOfTile(const SceneObject* tile) {
  return tile ? CfgManager::GetTable<TileInfoTable>().GetRecord(tile->Name()) : nullptr;
}

// The cells that a tile takes by its row's points, turned by its own rotation and then by the
// extra turn. A point (1, 2) goes in as the step (-2, 1) before the turns. A tile without a row
// has no footprint, so the list is empty.
std::vector<Int2> FootprintOf(const SceneObject& tile, Int2 pivot, Quat turn = {}) {
  std::vector<Int2> cells;
  if (const TileInfo* row = RowOfTile(&tile))
    for (const Int2 point : row->Points)
      cells.push_back(
          pivot + CellStep(turn * tile.GetTransform().LocalRotation() * StepDirection({-point.y, point.x})));
  return cells;
}

// A moving wall needs this in all cells of its footprint. The track may be in either layer.
bool isContainTrack(const EditorTile& cell) {
  const TileInfo *base = RowOfTile(cell.BaseTile), *upper = RowOfTile(cell.UpperTile);
  return (base && base->IsMoveTrack) || (upper && upper->IsMoveTrack);
}

bool IsWater(const EditorTile& cell) { return cell.BaseTile && cell.BaseTile->Name().starts_with("Water_"); }

// Leaves the cell's child list alone, so a pivot must give up its children through Uncover as
// well.
void EmptyLayer(EditorTile& cell, TileLayer layer) {
  cell.ObjectOf(layer) = nullptr;
  cell.Data[layer] = nullptr;
  cell.ParentPos[layer] = EditorTile::kNoParent;
}

}  // namespace

const ObjectTemplate* TerrainEditManager::GetSelectTile() const {
  return TileLoader::Instance().Find(currentTileMode, currentTileID);
}

// The template has not been turned yet, so the angle chosen for the next tile is passed as an
// extra turn. A placed tile has that angle in its own rotation.
bool TerrainEditManager::isValid(Int2 pivot) const {
  const ObjectTemplate* source = GetSelectTile();
  const Quat turn = Quat::Euler(0, static_cast<float>(PreRotateAngle), 0);
  return source && Fits(FootprintOf(source->Root(), pivot, turn), currentTileMode, nullptr);
}

// For a tile that is already on the grid. Passing it on as self lets it overlap the cells that it
// holds now. A name that gives no kind is never valid.
bool TerrainEditManager::isValid(const SceneObject& tile, Int2 pivot) const {
  const auto kind = TerrainText::ReadKindName(tile.Name());
  return kind && Fits(FootprintOf(tile, pivot), kind->mode, &tile);
}

// Self is null for a new tile, and then any tile present in the layer blocks it. One cell off the
// grid is enough to refuse the whole footprint.
bool TerrainEditManager::Fits(const std::vector<Int2>& cells, TileMode mode, const SceneObject* self) const {
  return std::ranges::all_of(cells, [&](Int2 index) {
    if (!Tiles.Contains(index)) return false;
    EditorTile& cell = *Tiles[index];
    // Moving walls are kept apart from the two layers. They need track below and conflict only
    // with other moving walls, so an upper tile doesn't block them here.
    if (mode == TileMode::MoveWall)
      return isContainTrack(cell) && (!cell.moveTile || &cell.moveTile->Owner() == self);
    const SceneObject* present = cell.ObjectOf(Mode2Layer(mode));
    return !present || present == self;
  });
}

// Expects a selected tile and a pivot on the grid, since neither is checked here. Ask isValid
// first.
void TerrainEditManager::AddTile(Int2 pivot) {
  const ObjectTemplate& source = *GetSelectTile();
  const TileLayer layer = Mode2Layer(currentTileMode);
  EditorTile& cell = *Tiles[pivot];
  // Relative to the root. An upper tile stands one Size above the cell's own position.
  const Vec3 place =
      cell.TilePosition - Root->Position() + Vec3::Up() * (layer == TileLayer::Upper ? Size : 0);
  const auto degrees = static_cast<float>(PreRotateAngle);
  const bool isWater = currentTileMode == TileMode::Water;
  // Water gets only a bare object with the template's name, by which IsWater knows it later. What
  // is seen of it comes from the shared water, which is told the place.
  SceneObject& object =
      isWater ? SceneObject::Create(source.Root().Name(), Root) : CopyTile(source, *Root, place, degrees);
  if (isWater) {
    object.GetTransform().SetPositionAndRotation(cell.TilePosition, Quat::Euler(0, degrees, 0));
    Water().Add(place);
  }

  // The object's behaviour and the cells are given the same data. It stays null without a row.
  const TileInfo* row = RowOfTile(&object);
  const auto data = row ? ATileDataBase::Create(row->DataClassName) : nullptr;
  if (auto* behaviour = object.Get<AEditorTileBehaviour>()) behaviour->Data = data;
  // A moving wall names itself in the cells of its footprint but makes no parent or child links.
  // That is why ModifyTile leaves it alone and DeleteTile treats it apart.
  if (currentTileMode == TileMode::MoveWall) {
    for (const Int2 covered : FootprintOf(object, pivot)) {
      Tiles[covered]->moveTile = &object.GetTransform();
      Tiles[covered]->Data[EditorTile::kMoveWallData] = data;
    }
    return;
  }
  // The pivot must be filled before Cover, which copies from it to the other cells. Being taken
  // already, it also doesn't become its own child.
  cell.ObjectOf(layer) = &object;
  cell.Data[layer] = data;
  Cover(pivot, layer);
}

void TerrainEditManager::ModifyTile(Int2 oldPivot, Int2 newPivot, TileMode mode) {
  if (mode == TileMode::MoveWall) return;
  const TileLayer layer = Mode2Layer(mode);
  // The old cells must be freed first, because Cover skips cells that are taken. When a tile moves
  // by one cell, its new footprint can overlap the old one, and the new pivot may have been one of
  // its children.
  Uncover(oldPivot, layer);
  EditorTile::MoveInfoTo(*Tiles[oldPivot], *Tiles[newPivot], layer);
  Cover(newPivot, layer);
}

// Any covered cell will do as the position, since the pivot is looked up from it. A moving wall
// lies on top of the upper layer, so it goes first and alone; the upper tile below it needs a
// second call.
void TerrainEditManager::DeleteTile(Int2 pos, TileLayer layer) {
  if (EditorTile& cell = *Tiles[pos]; layer == TileLayer::Upper && cell.moveTile) {
    DestroyNow(&cell.moveTile->Owner());
    cell.Data[EditorTile::kMoveWallData] = nullptr;
    return;
  }
  const Int2 pivot = PivotOf(pos, layer);
  EditorTile& cell = *Tiles[pivot];
  // Must come before the layer is emptied, since IsWater reads the name of the base tile.
  if (layer == TileLayer::Base && IsWater(cell)) Water().Remove(cell.TilePosition - Root->Position());
  Destroy(cell.ObjectOf(layer));
  Uncover(pivot, layer);
  EmptyLayer(cell, layer);
  // The list is taken out of the cell before the loop, so removing an item can't disturb the list
  // being walked. The items go whichever layer is deleted.
  for (const auto& item : std::exchange(cell.AdditionalItem, {})) RemoveAdditionalItem(item.get());
}

// The moving wall hides the upper tile, and that hides the base. Null for an empty cell or one off
// the grid.
SceneObject* TerrainEditManager::TopTile(Int2 index) const {
  if (!Tiles.Contains(index)) return nullptr;
  const EditorTile& cell = *Tiles[index];
  return cell.moveTile    ? &cell.moveTile->Owner()
         : cell.UpperTile ? cell.UpperTile.Get()
                          : cell.BaseTile.Get();
}

// The cell must be on the grid. A pivot has no parent and so gives itself, as does an empty cell.
Int2 TerrainEditManager::PivotOf(Int2 cell, TileLayer layer) const {
  const Int2 parent = Tiles[cell]->ParentPos[layer];
  return parent == EditorTile::kNoParent ? cell : parent;
}

// A new or deleted line may leave a tile without room: it takes what is free.
void TerrainEditManager::Cover(Int2 pivot, TileLayer layer) {
  EditorTile& own = *Tiles[pivot];
  for (const Int2 index : FootprintOf(*own.ObjectOf(layer), pivot)) {
    // The pivot is skipped here too, since it already holds the object.
    if (!Tiles.Contains(index) || Tiles[index]->ObjectOf(layer)) continue;
    Tiles[index]->ObjectOf(layer) = own.ObjectOf(layer);
    Tiles[index]->Data[layer] = own.Data[layer];
    Tiles[index]->ParentPos[layer] = pivot;
    own.ChildPos[layer].push_back(index);
  }
}

void TerrainEditManager::Uncover(Int2 pivot, TileLayer layer) {
  // The pivot loses its list but keeps its object and data, so Cover can spread it again.
  for (const Int2 child : std::exchange(Tiles[pivot]->ChildPos[layer], {})) EmptyLayer(*Tiles[child], layer);
}

// Rebuilds the links of both layers from the pivots alone. It asks only whether a cell has a
// parent and not which, so it works even when the stored positions no longer match the grid.
void TerrainEditManager::RelinkFootprints() {
  for (const TileLayer layer : {TileLayer::Base, TileLayer::Upper}) {
    std::vector<Int2> pivots;
    for (const Int2 index : Tiles.Cells()) {
      EditorTile& cell = *Tiles[index];
      cell.ChildPos[layer].clear();
      if (cell.ParentPos[layer] != EditorTile::kNoParent) EmptyLayer(cell, layer);
      if (cell.ObjectOf(layer)) pivots.push_back(index);
    }
    // Only after all cells have been visited. Covering earlier would give parents to cells still
    // to come, and the loop above would empty them again.
    for (const Int2 pivot : pivots) Cover(pivot, layer);
  }
}

// From the grid, since water moves with its line like any other tile.
void TerrainEditManager::RedrawWater() {
  Water().RemoveAll();
  for (const Int2 index : Tiles.Cells())
    if (const EditorTile& cell = *Tiles[index]; IsWater(cell))
      Water().Add(cell.TilePosition - Root->Position());
}

}  // namespace game
