/*
 * Loads the tables that the registry lists and keeps them in m_tables, at the index of their
 * record type's number. Preload and Init both go through LoadSubTableFromFile, which fetches the
 * text and hands it to Store, where it becomes a table. A slot is replaced only after its table
 * has been read completely, so a text that throws leaves the former rows in place.
 */
#include "config/CfgManager.h"

#include "config/CfgTableRegistry.h"
#include "config/Tables.h"
#include "core/assets/AssetsManager.h"
#include "engine/base/Log.h"

namespace game {

Task<> CfgManager::Preload(std::vector<std::string> names) {
  for (const std::string& name : names) {
    const auto& all = CfgTableRegistry::Instance().subTableInfos;
    const auto info = std::find_if(all.begin(), all.end(), [&](const auto& i) { return i.name == name; });
    if (info == all.end()) throw std::invalid_argument(Format("the table registry doesn't list '{0}'", name));
    co_await LoadSubTableFromFile(*info);
  }
}

Task<> CfgManager::Init(std::function<void(float)> progress) {
  // A copy, so that the loop doesn't depend on the registry's list while the coroutine is
  // suspended.
  const std::vector<SubTableInfo> all = CfgTableRegistry::Instance().subTableInfos;
  float count = 0;
  for (const SubTableInfo& info : all) {
    const TableKind* kind = FindTable(info.name);
    // Skipped tables don't raise the count: when 2 of 10 were loaded before, progress ends at 0.8
    // at most.
    if (kind && IsLoaded(kind->number)) continue;
    const bool isRead = co_await LoadSubTableFromFile(info);
    if (isRead && progress) progress(++count / static_cast<float>(all.size()));
  }
}

// False when the table's text couldn't be read as one.
Task<bool> CfgManager::LoadSubTableFromFile(SubTableInfo info) {
  auto& assets = AssetsManager::Instance();
  const auto text = co_await assets.GetAssetFromCacheAsync<TextAsset>(info.path);
  assets.UnloadAssetFromCache(info.path);
  if (!text || !FindTable(info.name)) {
    Log::Warning("[{0}]: Init {1} failed.", "CfgManager", info.name);
    // A missing text or an unknown name still counts as done for the progress; only a text that
    // throws gives false.
    co_return true;
  }
  try {
    Store(info.name, text->text, info.path);
  } catch (const std::exception& error) {
    Log::Error("[{0}] Load '{1}' error.\n{2}", "CfgManager", info.name, error.what());
    co_return false;
  }
  co_return true;
}

const ASubTable& CfgManager::Missing(int number) {
  if (const TableKind* kind = FindTable(number))
    Log::Error("[ConfigTable]: table '{0}Table' is not found.", kind->name);
  // Static, since callers get a reference. All tables that aren't loaded share it; as it has no
  // rows, its record type doesn't matter.
  static const ASubTable none(TypeOf<BuffParam>(), 1);
  return none;
}

void CfgManager::Store(std::string_view name, std::string_view text, const std::string& path) {
  const TableKind* kind = FindTable(name);
  if (!kind) throw std::invalid_argument(Format("there is no table '{0}'", name));
  Store(kind->number, ReadTable(*kind, text, path));
}

void CfgManager::Store(int number, const std::vector<void*>& records) {
  const TableKind* kind = FindTable(number);
  if (!kind) throw std::logic_error("Tables.cpp doesn't list this table");
  auto rows = std::make_shared<ASubTable>(kind->record, kind->keyColumns);
  for (void* record : records) rows->AddRecord(record);
  Store(number, std::move(rows));
}

void CfgManager::Store(int number, std::shared_ptr<const ASubTable> rows) {
  const auto index = static_cast<size_t>(number);
  // Slots that the growth adds in between are null, which IsLoaded takes for not loaded: number 5
  // stored first makes six slots, five of them null.
  if (m_tables.size() <= index) m_tables.resize(index + 1);
  m_tables[index] = std::move(rows);
}

}  // namespace game
