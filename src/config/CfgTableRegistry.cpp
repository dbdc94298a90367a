/*
 * Completes the list after loading: a known table that it lacks gets the default path, and one
 * already listed keeps its own.
 */
#include "config/CfgTableRegistry.h"

#include "config/Tables.h"

namespace game {

REGISTER_ASSET(CfgTableRegistry)

void CfgTableRegistry::OnLoad() {
  for (const TableKind& kind : AllTables())
    if (std::ranges::count(subTableInfos, kind.name, &SubTableInfo::name) == 0)
      subTableInfos.push_back({kind.name, "Tables/" + kind.name + ".csv"});
}

}  // namespace game
