/*
 * Copies, hands over, fills and empties the cells that the map's file describes. MoveTo works on a
 * whole cell and returns a new tile, which the caller has to store in the grid; MoveInfoTo hands a
 * single layer from one tile to another in place. Objects, infos and data of a layer belong
 * together, so they are mostly changed as a group.
 */
#include "levelmap/EditorTile.h"

#include "config/CfgManager.h"
#include "config/TileTables.h"
#include "core/assets/AssetsManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/files/TileData.h"

namespace game {

namespace {

void SlideToCell(SceneObject* object, Vec3 place) {
  if (object) DoTranslate(object->GetTransform(), place, 0.3f);
}

}  // namespace

std::shared_ptr<EditorTile> EditorTile::Create(Vec3 root, int row, int column) {
  if (row < 0 || column < 0) return nullptr;
  auto tile = std::make_shared<EditorTile>();
  // Row 2, column 3 gives a step of (3, 0, -2), so the tile lies at root + (3.5, -0.5, -2.5): the
  // middle of a cell with edge 1.
  tile->TilePosition = root + StepDirection({row, column}) + Vec3(0.5f, -0.5f, -0.5f);
  return tile;
}

std::shared_ptr<EditorTile> EditorTile::MoveTo(const EditorTileGrid& grid, int row, int column, int targetRow,
                                               int targetColumn) {
  const Int2 from{row, column}, shift = Int2{targetRow, targetColumn} - from;
  if (!grid.Contains(from) || targetRow < 0 || targetColumn < 0) return nullptr;
  if (shift == Int2{}) return grid[from];

  // The copy points to the same objects as the old tile.
  auto tile = std::make_shared<EditorTile>(*grid[from]);
  // The copy has the items now; the old tile must not list them as well.
  grid[from]->AdditionalItem.clear();
  const Vec3 place = tile->TilePosition += StepDirection(shift);
  SlideToCell(tile->BaseTile, place);
  SlideToCell(tile->UpperTile, place + Vec3::Up());
  if (tile->moveTile) SlideToCell(&tile->moveTile->Owner(), place + Vec3::Up());
  for (auto& cells : tile->ChildPos)
    for (Int2& cell : cells) cell = cell + shift;
  // Items follow sideways but keep their own height, unlike the upper object, which is put one
  // above the base.
  for (const auto& item : tile->AdditionalItem)
    if (SceneObject* shown = item->editorObject)
      SlideToCell(shown, {place.x, shown->GetTransform().Position().y, place.z});
  return tile;
}

void EditorTile::MoveInfoTo(EditorTile& from, EditorTile& to, TileLayer layer) {
  if (&from == &to) return;
  to.ObjectOf(layer) = std::exchange(from.ObjectOf(layer), nullptr);
  if (layer != TileLayer::Base) to.moveTile = std::exchange(from.moveTile, nullptr);
  to.ParentPos[layer] = std::exchange(from.ParentPos[layer], kNoParent);
  to.TileInfos[layer] = std::exchange(from.TileInfos[layer], nullptr);
  to.Data[layer] = std::exchange(from.Data[layer], nullptr);
}

bool EditorTile::IsContainsTag(std::string_view tag, TileLayer layer) const {
  return TileInfos[layer] && std::ranges::count(TileInfos[layer]->Tag, tag) > 0;
}

bool EditorTile::SetUpperTile(SceneObject* object, const std::string& configName) {
  if (UpperTile) return false;
  UpperTile = object;
  TileInfos[TileLayer::Upper] = CfgManager::GetTable<TileInfoTable>().GetRecord(configName);
  return true;
}

void EditorTile::DestroyUpperTile() {
  Destroy(UpperTile);
  TileInfos[TileLayer::Upper] = nullptr;
  Data[TileLayer::Upper] = nullptr;
}

void EditorTile::ClearTile(TileLayer layer) {
  // The reference is emptied before the object goes, whereas DestroyUpperTile leaves it set.
  AssetsManager::Instance().DestroyGameobject(std::exchange(ObjectOf(layer), nullptr));
  TileInfos[layer] = nullptr;
}

}  // namespace game
