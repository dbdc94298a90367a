// Which assets each scene needs in the cache before it begins.
#pragma once

#include <string>
#include <vector>

#include "core/TSingletonScriptableObject.h"

namespace game {

class SceneResourcesRegistry : public TSingletonScriptableObject<SceneResourcesRegistry> {
 public:
  struct LevelResInfo {
    int level = 0;  // its id
    std::vector<std::string> key;
    FIELDS(LevelResInfo, level, key)
  };

  // Addresses or labels. A "#" in front of one doesn't count.
  std::vector<std::string> m_MainSceneResources;
  std::vector<std::string> m_LevelSelectResources;
  std::vector<std::string> m_CommonResources;       // of every scene
  std::vector<std::string> m_LevelCommonResources;  // of every level, and of the editor
  std::vector<LevelResInfo> LevelResources;
  FIELDS(SceneResourcesRegistry, m_MainSceneResources, m_LevelSelectResources, m_CommonResources,
         m_LevelCommonResources, LevelResources)

  // Empty for a level that needs nothing of its own.
  std::vector<std::string> GetLevelList(int level) const;

  // The names as addresses, without empty ones.
  static std::vector<std::string> Addresses(std::vector<std::string> names);
};

}  // namespace game
