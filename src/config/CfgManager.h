// Owns the configuration tables:
//
//   const TrapInfo* trap = CfgManager::GetTable<TrapInfoTable>().GetRecord(id);
//   for (const Tips& tip : CfgManager::GetTable<TipsTable>()) ...
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "config/Table.h"
#include "core/TSingleton.h"
#include "engine/scene/ClassInfo.h"
#include "engine/scene/Task.h"

namespace game {

struct SubTableInfo;

class CfgManager : public TSingleton<CfgManager> {
 public:
  // A table that isn't loaded is reported and has no rows.
  template <class T>
  static T GetTable() {
    return T(Instance().Rows(TypeNumber<typename T::Record>()));
  }

  // Loads these tables anew, in this order.
  Task<> Preload(std::vector<std::string> names);
  // Loads all that aren't loaded yet, and tells after each which share of all tables it has loaded.
  Task<> Init(std::function<void(float)> progress = nullptr);

  // Makes a table from a CSV text, under its record's name. Throws when the text as a whole is no such table;
  // cells that can't be read are reported, and the row keeps their defaults.
  void Store(std::string_view name, std::string_view text, const std::string& path);
  // Makes a table from records, for tests and tools.
  template <class T>
  void Store(std::vector<typename T::Record> records) {
    std::vector<void*> rows;
    for (auto& record : records) rows.push_back(new typename T::Record(std::move(record)));
    Store(TypeNumber<typename T::Record>(), rows);
  }

  // All tables as they are. Tests that need the game's own load them once and share them.
  using Tables = std::vector<std::shared_ptr<const ASubTable>>;
  const Tables& All() const { return m_tables; }
  void Use(Tables tables) { m_tables = std::move(tables); }

 private:
  friend class TSingleton<CfgManager>;
  CfgManager() = default;

  bool IsLoaded(int number) const {
    const auto index = static_cast<size_t>(number);
    return index < m_tables.size() && m_tables[index];
  }
  const ASubTable& Rows(int number) const {
    return IsLoaded(number) ? *m_tables[static_cast<size_t>(number)] : Missing(number);
  }
  Task<bool> LoadSubTableFromFile(SubTableInfo info);
  static const ASubTable& Missing(int number);
  void Store(int number, const std::vector<void*>& records);
  void Store(int number, std::shared_ptr<const ASubTable> rows);

  Tables m_tables;  // by the number of their record's type
};

}  // namespace game
