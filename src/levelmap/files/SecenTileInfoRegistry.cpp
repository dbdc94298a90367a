/*
 * Turns a tile's key into a template in two steps: the registry's data gives an address, then the
 * asset manager gives what lies there. Levels search from the narrowest set to the global one,
 * while challenges draw from a list and fall back on the same global set. Failure at either step
 * ends as a logged error and a null pointer, which callers must expect.
 */
#include "levelmap/files/SecenTileInfoRegistry.h"

#include "core/Chance.h"
#include "core/assets/AssetsManager.h"
#include "engine/assets/ObjectTemplate.h"

namespace game {

REGISTER_ASSET(SecenTileInfoRegistry)

namespace {

// A missing key and an entry without an address give the same empty result, so callers search on
// in both cases.
std::string AddressIn(const SceneTileInfo& set, const std::string& key) {
  const auto found = std::ranges::find(set.TilePrefab, key, &TileReference::Key);
  return found == set.TilePrefab.end() ? "" : found->Prefab;
}

template <class Choose>
std::shared_ptr<ObjectTemplate> RegisteredTile(const std::string& key, Choose choose) {
  auto& assets = AssetsManager::Instance();
  const auto registry = assets.GetAsset<SecenTileInfoRegistry>("SecenTileInfoRegistry");
  const std::string address = registry ? choose(*registry) : "";
  const auto tile = address.empty() ? nullptr : assets.GetAsset<ObjectTemplate>(address);
  if (!tile) Log::Error("[Terrain] There is no tile for the key '{0}'.", key);
  return tile;
}

}  // namespace

std::string SecenTileInfoRegistry::GetTileReference(int chapter, int level, const std::string& key) const {
  const auto own = std::ranges::find(ChapterInfo, chapter, &ChapterSecenTileInfo::Chapter);
  if (own != ChapterInfo.end()) {
    // An entry that lacks the key doesn't end the search: a later one for the same level may have
    // it, and after them comes the chapter's default.
    for (const LevelSecenTileInfo& entry : own->LevelInfo)
      if (entry.Level == level && !AddressIn(entry.SecenInfo, key).empty())
        return AddressIn(entry.SecenInfo, key);
    if (std::string address = AddressIn(own->DefualtInfo, key); !address.empty()) return address;
  }
  return AddressIn(GlobalDefaultTileInfo, key);
}

std::string SecenTileInfoRegistry::GetDareTileReference(const std::string& key) const {
  const auto& lists = DareTileInfo.SecenInfo.TilePrefab;
  // Searched from the end, so the last list with the key counts, whereas AddressIn takes the
  // first.
  const auto last =
      std::find_if(lists.rbegin(), lists.rend(), [&](const auto& list) { return list.Key == key; });
  if (last == lists.rend() || last->Prefabs.empty()) return AddressIn(GlobalDefaultTileInfo, key);
  return AnyOf(last->Prefabs);
}

std::shared_ptr<ObjectTemplate> SecenInfoConfig::GetTileReference(int chapter, int level,
                                                                  const std::string& key) {
  return RegisteredTile(key,
                        [&](const auto& registry) { return registry.GetTileReference(chapter, level, key); });
}

std::shared_ptr<ObjectTemplate> SecenInfoConfig::GetDareTileReference(const std::string& key) {
  return RegisteredTile(key, [&](const auto& registry) { return registry.GetDareTileReference(key); });
}

}  // namespace game
