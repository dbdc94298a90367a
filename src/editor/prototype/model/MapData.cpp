/*
 * Replaces the record with a terrain's size and one entry for each of its tiles, with id, cell and
 * rotation.
 */
#include "editor/prototype/model/MapData.h"

#include "editor/prototype/model/Terrain.h"

namespace game::prototype {

void MapData::UpdateData(const Terrain& terrain) {
  width = terrain.MapSize().x;
  length = terrain.MapSize().y;
  tileInfos.clear();
  for (const Tile_* tile : terrain.GetTiles())
    tileInfos.push_back({tile->ID, terrain.CellOf(*tile), tile->RotateRec});
}

}  // namespace game::prototype
