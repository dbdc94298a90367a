// The editor's tiles and their thumbnails: built-in resources named by mode and id, "Road_0".
#pragma once

#include <map>
#include <memory>

#include "core/TSingleton.h"
#include "levelmap/TileTypes.h"

namespace game {

class TileLoader : public TSingleton<TileLoader> {
 public:
  static constexpr const char* Path = "TerrainEdit/";
  static constexpr const char* Path_Thumbnail = "TerrainEdit/PrefabsTexture/";
  template <class T>
  using ByModeAndID = std::map<TileMode, std::map<int, std::shared_ptr<T>>>;

  const ByModeAndID<ObjectTemplate>& GetTilesDic() const { return m_tiles; }
  const ByModeAndID<Sprite>& GetTileThumbnailDic();
  // None when there is no such tile.
  const ObjectTemplate* Find(TileMode mode, int id) const;

 private:
  friend class TSingleton<TileLoader>;
  TileLoader();

  ByModeAndID<ObjectTemplate> m_tiles;
  ByModeAndID<Sprite> m_thumbnails;
};

}  // namespace game
