// One fixed step and one frame, without the picture: thieves walk along a winding road, one on each of its
// cells, through 100 traps that hit them. 300 of them are to take at most 2 ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "config/CfgManager.h"
#include "config/CfgTableRegistry.h"
#include "enemies/EnemyController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/scene/Background.h"
#include "engine/scene/World.h"
#include "fx/effects/EffectManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/paths/PathfindingGraphManager.h"
#include "online/AccountManager.h"
#include "savedata/GameDataTool.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

using namespace game;

namespace {

constexpr int kCrowdedLevel = 9998, kLaneLength = 20, kCrowdedTraps = 100;
constexpr float kEndlessHealth = 1e6f;

void StepLevel(int frames) {
  for (int i = 0; i < frames; ++i) {
    Background::WaitForAll();
    World::Get().Step(0.02);
  }
}

void LoadTablesAndPlayer() {
  for (const auto& [name, path] : Assets::Load<CfgTableRegistry>("CfgTableRegistry")->subTableInfos)
    CfgManager::Instance().Store(name, Assets::Load<TextAsset>(path)->text, path);
  GameDataTool::Init();
  AccountManager::Instance().m_uid = 1;
  GameDataTool::InitAccountData();
}

// Lanes with walls between them. Gives the road's cells in walking order.
std::vector<Int2> BuildWindingRoad(int lanes) {
  std::vector<Int2> road;
  std::string text;
  for (int row = 0; row < 2 * lanes - 1; ++row) {
    const bool isBackwards = row / 2 % 2 == 1;
    for (int i = 0; i < kLaneLength; ++i) {
      const int turn = isBackwards ? 0 : kLaneLength - 1;
      const bool isRoad = row % 2 == 0 || i == turn;
      text += std::string(isRoad ? "3_0_0" : "3_0_0 0_0_0") + (i + 1 < kLaneLength ? "," : "\n");
      if (isRoad) road.push_back({row, row % 2 == 0 && isBackwards ? kLaneLength - 1 - i : i});
    }
  }
  Assets::Write(Format("TerrainData/Level{0}.csv", kCrowdedLevel), text);
  TerrainManager::Instance().Init(kCrowdedLevel);
  PathfindingGraphManager::Instance().InitGraph(kCrowdedLevel,
                                                TerrainManager::Instance().GetPathfindingGraph(), true);
  return road;
}

// Pins, hammers and spinning tops.
void PlaceTraps(const std::vector<Int2>& road) {
  constexpr int kKinds[] = {1, 10, 14};
  TrapManager::Instance().Init();
  for (size_t i = 0; i < kCrowdedTraps; ++i) {
    SceneObject& trap = *TrapManager::Instance().GetTrap(kKinds[i % 3]);
    trap.GetTransform().SetPosition(
        TerrainManager::Instance().GridIndex2Position(road[i * road.size() / kCrowdedTraps]));
    trap.Get<TrapBase>()->Place(false, true);
  }
}

void CrowdedLevel(benchmark::State& state) {
  World::Get().Reset();
  Log::Print(false);
  const auto folder = std::filesystem::temp_directory_path() / "crowded-level-benchmark";
  Application::SetDataFolder(folder.string());
  Random::Seed(1);
  LoadTablesAndPlayer();
  LevelManager::Instance().Logic = std::make_unique<LevelLogic>();
  EffectManager::Instance().Init();
  const int count = static_cast<int>(state.range(0));
  const std::vector<Int2> road = BuildWindingRoad(count / kLaneLength + 1);
  PlaceTraps(road);

  EnemyGenerator& generator = EnemyGenerator::Instance();
  generator.Init();
  const auto harden = [](EnemyController& thief) { thief.SetCurrHP(kEndlessHealth); };
  for (int i = 0; i < count; ++i)
    generator.Generate(1 + i % 4, road[static_cast<size_t>(i)], road.back(), harden, 0);
  StepLevel(150);

  for (auto _ : state) World::Get().Step(0.02);

  const auto& thieves = generator.EnemyList();
  state.counters["walking"] =
      static_cast<double>(std::ranges::count(thieves, true, [](auto& thief) { return thief->IsWalking; }));
  state.counters["hit"] = static_cast<double>(
      std::ranges::count_if(thieves, [](auto& thief) { return thief->CurrHP() < kEndlessHealth; }));
  World::Get().Reset();
  Log::Print(true);
  std::filesystem::remove_all(folder);
}
// Ten seconds of play: nobody arrives meanwhile.
BENCHMARK(CrowdedLevel)->Arg(300)->Arg(600)->Iterations(500)->Unit(benchmark::kMillisecond);

}  // namespace
