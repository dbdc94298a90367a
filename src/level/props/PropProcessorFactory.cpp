/*
 * Keeps one model of each prop class under its class name, and clones the one that an item's row
 * names.
 */
#include "level/props/PropProcessorFactory.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"

namespace game {

namespace {
// The map is created on first use, so registrations from other source files find it whatever their
// order at start.
std::map<std::string, std::shared_ptr<const APropBase>>& PropModels() {
  static std::map<std::string, std::shared_ptr<const APropBase>> models;
  return models;
}
}  // namespace

bool PropProcessorFactory::Register(std::string processor, std::shared_ptr<const APropBase> model) {
  // The first model under a name stays; a second one is dropped and gives false.
  return PropModels().emplace(std::move(processor), std::move(model)).second;
}

std::shared_ptr<APropBase> PropProcessorFactory::Get(int id) {
  const ROIItemConfig* row = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(id);
  if (!row || !PropModels().contains(row->Processor)) {
    Log::Error("Item {0} is no prop.", id);
    return nullptr;
  }
  const std::shared_ptr<APropBase> prop = PropModels().at(row->Processor)->Clone();
  // Clones come without a row, and their Use may read it.
  prop->Config = row;
  return prop;
}

}  // namespace game
