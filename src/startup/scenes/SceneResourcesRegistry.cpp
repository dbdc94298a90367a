/*
 * Finds a level's own assets, where the first entry with its id wins, and turns written names into
 * addresses.
 */
#include "startup/scenes/SceneResourcesRegistry.h"

namespace game {

REGISTER_ASSET(SceneResourcesRegistry)

std::vector<std::string> SceneResourcesRegistry::GetLevelList(int level) const {
  for (const LevelResInfo& info : LevelResources)
    if (info.level == level) return info.key;
  return {};
}

std::vector<std::string> SceneResourcesRegistry::Addresses(std::vector<std::string> names) {
  for (std::string& name : names)
    if (name.starts_with('#')) name.erase(0, 1);
  // Comes after the "#" is cut, as a lone "#" is then empty too.
  std::erase(names, "");
  return names;
}

}  // namespace game
