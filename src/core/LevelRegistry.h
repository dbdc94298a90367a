// The scenes of the levels, in the designers' order.
#pragma once

#include <string>
#include <vector>

#include "core/TSingletonScriptableObject.h"

namespace game {

// What the three lists have in common.
struct SceneList {
  std::vector<std::string> levels;  // addresses of scenes
  FIELDS(SceneList, levels)

  int LevelCount() const { return static_cast<int>(levels.size()); }
  // Without folder and ending.
  std::vector<std::string> GetLevelNames() const;
  // Takes over a new list. What stays keeps its place, what is new comes last.
  void UpdateLevels(const std::vector<std::string>& levelPaths);

 protected:
  // Empty for a place that isn't there.
  std::string At(int index) const;
};

// The story levels by id, as far as they have scenes of their own.
class LevelRegistry : public TSingletonScriptableObject<LevelRegistry>, public SceneList {
 public:
  FIELDS_EXTENDING(LevelRegistry, SceneList)

  static constexpr const char* DefaultLevelScene = "Assets/Scenes/Levels/DefaultLevelScene.scene";
  static std::string GetDefaultLevelScene() { return DefaultLevelScene; }
  std::string GetLevel(int id) const;
};

class TutorialLevelRegistry : public TSingletonScriptableObject<TutorialLevelRegistry>, public SceneList {
 public:
  FIELDS_EXTENDING(TutorialLevelRegistry, SceneList)
  std::string GetLevel(int index) const { return At(index); }
};

class DareLevelRegistry : public TSingletonScriptableObject<DareLevelRegistry>, public SceneList {
 public:
  FIELDS_EXTENDING(DareLevelRegistry, SceneList)
  std::string GetLevel(int index) const { return At(index); }
};

}  // namespace game
