/*
 * Loads a template and a thumbnail for each row of the tile table, and makes tiles by copying the
 * template. Init has to run before GetTile and GetTileThumbnail find anything; the row lookups
 * read the table directly.
 */
#include "editor/prototype/model/TileManager.h"

#include "config/CfgManager.h"
#include "editor/prototype/model/Tile_.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/interface/Sprite.h"

namespace game::prototype {

void TileManager::Init() {
  for (const TileInfo_& row : CfgManager::GetTable<TileInfo_Table>()) {
    tileTemplates[row.ID] = Assets::LoadBuiltIn<ObjectTemplate>(row.Res);
    tileThumbnails[row.ID] = Assets::LoadBuiltIn<Sprite>(row.Thumbnail);
  }
}

TileType_ TileManager::GetTileType(int id) const {
  const TileInfo_* row = GetTileInfo(id);
  return row ? row->Type : TileType_::Null;
}

const TileInfo_* TileManager::GetTileInfo(int id) const {
  return CfgManager::GetTable<TileInfo_Table>().GetRecord(id);
}

std::vector<const TileInfo_*> TileManager::GetTileInfos(TileType_ type) const {
  std::vector<const TileInfo_*> rows;
  // The pointers lead into the table itself, so they hold only as long as its rows stay where they
  // are.
  for (const TileInfo_& row : CfgManager::GetTable<TileInfo_Table>())
    if (row.Type == type) rows.push_back(&row);
  return rows;
}

std::shared_ptr<Sprite> TileManager::GetTileThumbnail(int id) const {
  const auto found = tileThumbnails.find(id);
  return found == tileThumbnails.end() ? nullptr : found->second;
}

Tile_* TileManager::GetTile(int id) const {
  const auto found = tileTemplates.find(id);
  // Covers both an unknown id and a template that is null.
  if (found == tileTemplates.end() || !found->second) return nullptr;
  Tile_& tile = found->second->Copy().Add<Tile_>();
  // Tile_::Info finds its row through this id, so it must be set before the type or footprint is
  // asked for.
  tile.ID = id;
  return &tile;
}

}  // namespace game::prototype
