/*
 * Keeps scene paths in a fixed order and finds levels in them, by place or by the id in the file
 * name. UpdateLevels merges a new list in without disturbing that order, which At and
 * GetLevelNames then follow.
 */
#include "core/LevelRegistry.h"

namespace game {

REGISTER_ASSET(LevelRegistry)
REGISTER_ASSET(TutorialLevelRegistry)
REGISTER_ASSET(DareLevelRegistry)

std::vector<std::string> SceneList::GetLevelNames() const {
  std::vector<std::string> names;
  for (const std::string& path : levels) {
    const size_t dot = path.find_last_of("/.\\");
    // For "Levels/Level3.scene" the first search finds the dot and this one the slash before it,
    // which leaves "Level3".
    const size_t slash = dot == 0 || dot == std::string::npos ? dot : path.find_last_of("/.\\", dot - 1);
    const size_t begin = slash == std::string::npos ? 0 : slash + 1;
    names.push_back(path.substr(begin, dot - begin));
  }
  return names;
}

void SceneList::UpdateLevels(const std::vector<std::string>& levelPaths) {
  const auto contains = [](const std::vector<std::string>& list, const std::string& path) {
    return std::find(list.begin(), list.end(), path) != list.end();
  };
  std::erase_if(levels, [&](const std::string& path) { return !contains(levelPaths, path); });
  // With A, B, C stored, the list C, D, A gives A, C, D. A path named twice is added once, since
  // the growing list is searched.
  for (const std::string& path : levelPaths)
    if (!contains(levels, path)) levels.push_back(path);
}

std::string SceneList::At(int index) const {
  return index >= 0 && index < LevelCount() ? levels[static_cast<size_t>(index)] : "";
}

std::string LevelRegistry::GetLevel(int id) const {
  // The ending is part of the pattern, so that id 1 doesn't match "Level11.scene".
  const std::string name = Format("Level{0}.scene", id);
  if (id > 0)
    for (const std::string& path : levels)
      if (path.find(name) != std::string::npos) return path;
  return DefaultLevelScene;
}

}  // namespace game
