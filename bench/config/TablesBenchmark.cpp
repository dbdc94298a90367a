/*
 * Times the storing of all tables that the registry lists, then a lookup by number and one by text
 * key. The two lookups store nothing themselves and read what CfgManager holds, which
 * LoadAllTables, registered before them, fills.
 */
#include <benchmark/benchmark.h>

#include "config/CfgManager.h"
#include "config/CfgTableRegistry.h"
#include "config/TextTables.h"
#include "config/TrapTables.h"
#include "engine/assets/Assets.h"

using namespace game;

namespace {

// The files are in memory after the first round, as they are when the game starts again.
void LoadAllTables(benchmark::State& state) {
  for (auto _ : state)
    for (const auto& [name, path] : Assets::Load<CfgTableRegistry>("CfgTableRegistry")->subTableInfos)
      CfgManager::Instance().Store(name, Assets::Load<TextAsset>(path)->text, path);
}
BENCHMARK(LoadAllTables)->Unit(benchmark::kMillisecond);

void FindRecord(benchmark::State& state) {
  int id = 0;
  // The ids run 1, 2, up to 299, then 0 and 1 again, so neighbouring rounds ask for different
  // records.
  for (auto _ : state) benchmark::DoNotOptimize(CfgManager::GetTable<TrapInfoTable>().GetRecord(++id % 300));
}
BENCHMARK(FindRecord);

void FindText(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(CfgManager::GetTable<I18NTable>().GetRecord("Trap_Name_12"));
}
BENCHMARK(FindText);

}  // namespace
