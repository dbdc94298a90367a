// Writing and reading the archive of a player who has everything.
#include <benchmark/benchmark.h>

#include "savedata/GameData.h"

using namespace game;

namespace {

GameData FarAdvanced() {
  GameData data;
  // All 200 levels get the three modes, which makes 600 mode records; those of level 200 start
  // with 20000.
  for (int id = 1; id <= 200; ++id)
    for (const LevelMode mode : {LevelMode::Easy, LevelMode::Normal, LevelMode::Hard})
      data.levelDatas[id].levelModeInfos[mode] = {id * 100, true, 7, id};
  for (int id = 1; id <= 41; ++id) {
    data.trapManualData.UnlockedTrapIDs.insert(id);
    data.trapManualData.TrapUpgradeInfo[id] = {5, {{"Trap_Damage", 3}, {"Trap_Range", 2}}};
  }
  for (int id = 0; id < 500; ++id) data.ROIData.ItemsCountMap[id] = id;
  return data;
}

void SaveArchive(benchmark::State& state) {
  // Built once outside the loop, so the time is that of Serialize alone.
  const GameData data = FarAdvanced();
  for (auto _ : state) benchmark::DoNotOptimize(data.Serialize());
}
BENCHMARK(SaveArchive)->Unit(benchmark::kMillisecond);

void LoadArchive(benchmark::State& state) {
  const std::string payload = FarAdvanced().Serialize();
  for (auto _ : state) {
    // A fresh GameData in each round means that no load finds entries left by the one before;
    // making and destroying it is part of the time.
    GameData data;
    data.Deserialize(payload);
    benchmark::DoNotOptimize(data);
  }
}
BENCHMARK(LoadArchive)->Unit(benchmark::kMillisecond);

}  // namespace
