/*
 * Holds the terrain and turns events into calls on it. MapTool_SetMapSize creates it and so is
 * served without one, while the events behind ServeMap stay unanswered until then. When ClearTile
 * erases a start or goal tile, it also has the enemy tool drop what belongs to it.
 */
#include "editor/prototype/tools/MapTool.h"

#include "editor/prototype/model/MapData.h"
#include "editor/prototype/views/WarningTips.h"

namespace game::prototype {

void MapTool::InitOnce_() {
  using namespace ToolEvent;
  Serve(MapTool_SetMapSize, {this, &MapTool::SetMapSize});
  ServeMap(MapTool_GetMapSize, [this] { return terrain->MapSize(); });
  ServeMap(MapTool_GetRaycastGridPosition, [this](Ray ray) { return terrain->GetRaycastGridPosition(ray); });
  ServeMap(MapTool_CheckTileValid,
           [this](const Tile_* tile) { return terrain->Fits(*tile, terrain->CellOf(*tile)); });
  ServeMap(MapTool_GetMapBoundingBox, [this] { return terrain->BoundingBox(); });
  ServeMap(MapTool_SetTile, [this](const Tile_* model, int rotation) {
    // The model lends its ID and its cell, so it has to stand in the right place before the event
    // is sent.
    return terrain->AddTileToMap(model->ID, terrain->CellOf(*model), rotation, true);
  });
  ServeMap(MapTool_Position2GridIndex,
           [this](Vec3 position) { return terrain->Position2GridIndex(position); });
  ServeMap(MapTool_ClearTile, {this, &MapTool::ClearTile});
  ServeMap(MapTool_CheckGridContainType, {this, &MapTool::CheckGridContainType});
  ServeMap(MapTool_GetMapData, [this] {
    MapData mapData;
    mapData.UpdateData(*terrain);
    return mapData;
  });
  RegisterEvent(SaveData, [this] {
    if (terrain) Log::Info("{0}", terrain->ToString());
  });
}

// False when the size is the same: the map then stays as it is. Another size replaces the whole
// terrain.
bool MapTool::SetMapSize(int width, int length) {
  if (terrain && terrain->MapSize() == Int2{width, length}) return false;
  if (terrain) terrain->Destroy();
  terrain.emplace(width, length);
  return true;
}

bool MapTool::ClearTile(Vec3 position) {
  const Int2 cell = terrain->Position2GridIndex(position);
  // The index is checked first, since a position off the map has no entry in Grids.
  Tile_* tile = Vector2IntExt::IsValid(cell) ? terrain->Grids[cell].GetUpperTile() : nullptr;
  if (!tile) return false;
  // Read before the tile is cleared, as it may not be used afterwards.
  const TileType_ type = tile->Type();
  // A refusal returns here, before the rounds are touched.
  if (!terrain->ClearTileFromMap(*tile)) return false;
  if (type == TileType_::GoalPoint) {
    DispatchEvent(ToolEvent::EnemyTool_ClearTargetPoint, cell);
    ShowTip(Format("终点{0}相关信息已删除", CellText(cell)));
  } else if (type == TileType_::StartPoint) {
    DispatchEvent(ToolEvent::EnemyTool_RemoveStartPoint, cell);
    ShowTip(Format("起点{0}相关信息已删除", CellText(cell)));
  }
  return true;
}

bool MapTool::CheckGridContainType(Int2 cell, TileType_ type) const {
  // The check on the left guards the lookup in Grids.
  return terrain->VerifyGridIndex(cell) && EnumExt::Contains(terrain->Grids[cell].TileTypes, type);
}

void MapTool::ShowMap(bool isShown) {
  if (terrain) terrain->MapRoot->SetActive(isShown);
}

}  // namespace game::prototype
