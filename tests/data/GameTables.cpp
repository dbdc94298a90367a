/*
 * Reads the tables that the registry lists into the manager on the first call, keeps them in a
 * static, and puts that same set to use on later calls.
 */
#include "tests/data/GameTables.h"

#include "config/CfgManager.h"
#include "config/CfgTableRegistry.h"
#include "engine/assets/Assets.h"

namespace game {

void UseGameTables() {
  static CfgManager::Tables tables;
  auto& manager = CfgManager::Instance();
  if (tables.empty()) {
    for (const auto& [name, path] : Assets::Load<CfgTableRegistry>("CfgTableRegistry")->subTableInfos)
      manager.Store(name, Assets::Load<TextAsset>(path)->text, path);
    tables = manager.All();
  }
  manager.Use(tables);
}

}  // namespace game
