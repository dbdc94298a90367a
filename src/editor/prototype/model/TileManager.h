// The kinds of tiles that the prototype knows, from the table _TileInfo. An unknown id gives none.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "config/TileTables.h"
#include "core/TSingleton.h"

namespace game::prototype {

class Tile_;

class TileManager : public TSingleton<TileManager> {
 public:
  // When the tables have been loaded.
  void Init();

  TileType_ GetTileType(int id) const;
  const TileInfo_* GetTileInfo(int id) const;
  // In the table's order.
  std::vector<const TileInfo_*> GetTileInfos(TileType_ type) const;
  std::shared_ptr<Sprite> GetTileThumbnail(int id) const;
  // A new one, which the caller puts in its place.
  Tile_* GetTile(int id) const;

 private:
  friend class TSingleton<TileManager>;
  TileManager() = default;

  std::map<int, std::shared_ptr<ObjectTemplate>> tileTemplates;
  std::map<int, std::shared_ptr<Sprite>> tileThumbnails;
};

}  // namespace game::prototype
