#include "config/CfgManager.h"

#include "config/Tables.h"
#include "engine/base/Log.h"

namespace game {

const ASubTable& CfgManager::Missing(int number) {
  for (const TableKind& kind : AllTables())
    if (kind.number == number) Log::Error("[ConfigTable]: table '{0}Table' is not found.", kind.name);
  static const ASubTable none(TypeOf<BuffParam>(), 1);
  return none;
}

void CfgManager::Store(std::string_view name, std::string_view text, const std::string& path) {
  const TableKind* kind = FindTable(name);
  if (!kind) throw std::invalid_argument(Format("there is no table '{0}'", name));
  Store(kind->number, ReadTable(*kind, text, path));
}

void CfgManager::Store(int number, std::shared_ptr<const ASubTable> rows) {
  const auto index = static_cast<size_t>(number);
  if (m_tables.size() <= index) m_tables.resize(index + 1);
  m_tables[index] = std::move(rows);
}

}  // namespace game
