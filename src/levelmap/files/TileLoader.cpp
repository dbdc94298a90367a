/*
 * Loads built-in assets from one folder for each tile mode and files them by mode and id.
 * Templates are loaded on construction, thumbnails when first asked for. The maps share ownership
 * of the assets, and Find hands out a plain pointer.
 */
#include "levelmap/files/TileLoader.h"

#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/interface/Sprite.h"
#include "levelmap/files/TerrainText.h"

namespace game {

namespace {

template <class T>
TileLoader::ByModeAndID<T> LoadTileFolders(const std::string& folder) {
  TileLoader::ByModeAndID<T> loaded;
  for (const auto& [name, mode] : TypeOf<TileMode>().enumeration->values) {
    auto& byID = loaded[static_cast<TileMode>(mode)];
    for (const std::string& path : Assets::BuiltInsIn(folder + name)) {
      const auto asset = Assets::LoadBuiltIn<T>(path);
      // The mode comes from the folder, only the id from the name. If two assets have the same id,
      // emplace keeps the first.
      if (const auto kind = asset ? TerrainText::ReadKindName(asset->Name()) : std::nullopt)
        byID.emplace(kind->id, asset);
    }
  }
  return loaded;
}

}  // namespace

TileLoader::TileLoader() : m_tiles(LoadTileFolders<ObjectTemplate>(Path)) {}

const TileLoader::ByModeAndID<Sprite>& TileLoader::GetTileThumbnailDic() {
  if (m_thumbnails.empty()) m_thumbnails = LoadTileFolders<Sprite>(Path_Thumbnail);
  return m_thumbnails;
}

const ObjectTemplate* TileLoader::Find(TileMode mode, int id) const {
  const auto byID = m_tiles.find(mode);
  return byID != m_tiles.end() && byID->second.contains(id) ? byID->second.at(id).get() : nullptr;
}

}  // namespace game
