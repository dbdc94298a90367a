// One fixed step and one frame, without the picture: thieves walk along a winding road, one on each of its
// cells, through 100 traps that hit them. 300 of them are to take at most 0.6 ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "config/CfgManager.h"
#include "config/CfgTableRegistry.h"
#include "enemies/EnemyController.h"
#include "enemies/corpses/Corpse.h"
#include "enemies/corpses/CorpsePiece.h"
#include "enemies/corpses/CorpsePieceLoader.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/scene/Background.h"
#include "engine/scene/WorldState.h"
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

// A level of its own, until it goes.
struct CrowdedStage {
  explicit CrowdedStage(int lanes) {
    World::Get().Reset();
    Log::Print(false);
    Application::SetDataFolder(folder.string());
    Random::Seed(1);
    LoadTablesAndPlayer();
    LevelManager::Instance().Logic = std::make_unique<LevelLogic>();
    EffectManager::Instance().Init();
    road = BuildWindingRoad(lanes);
    EnemyGenerator::Instance().Init();
  }
  ~CrowdedStage() {
    World::Get().Reset();
    Log::Print(true);
    std::filesystem::remove_all(folder);
  }
  void SendThieves(int count, float health) const {
    const auto setHealth = [health](EnemyController& thief) { thief.SetCurrHP(health); };
    for (int i = 0; i < count; ++i)
      EnemyGenerator::Instance().Generate(1 + i % 4, road[static_cast<size_t>(i)], road.back(), setHealth, 0);
  }
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / "crowded-level-benchmark";
  std::vector<Int2> road;
};

void CrowdedLevel(benchmark::State& state) {
  const int count = static_cast<int>(state.range(0));
  const CrowdedStage stage(count / kLaneLength + 1);
  PlaceTraps(stage.road);
  stage.SendThieves(count, kEndlessHealth);
  StepLevel(150);

  for (auto _ : state) World::Get().Step(0.02);

  const auto& thieves = EnemyGenerator::Instance().EnemyList();
  state.counters["walking"] =
      static_cast<double>(std::ranges::count(thieves, true, [](auto& thief) { return thief->IsWalking; }));
  state.counters["hit"] = static_cast<double>(
      std::ranges::count_if(thieves, [](auto& thief) { return thief->CurrHP() < kEndlessHealth; }));
}
// Ten seconds of play: nobody arrives meanwhile.
BENCHMARK(CrowdedLevel)->Arg(300)->Arg(600)->Iterations(500)->Unit(benchmark::kMillisecond);

// What flies off a crowd that is beaten at once, for a second and a half. 1,000 pieces are to take at most 1
// ms, and half of them half of that.
void CorpsePieces(benchmark::State& state) {
  const CrowdedStage stage(16);
  for (int i = 0; i < state.range(0); ++i) {
    CorpsePiece& piece = *Corpse::CorpseLoader().GetPieces(1, 2).at(0);
    piece.SetScaleFade(1.6f);
    const Vec3 at = TerrainManager::Instance().GridIndex2Position(
        stage.road[static_cast<size_t>(i) / 5 % stage.road.size()]);
    piece.GetTransform().SetPosition(at + Vec3::Up() * 0.6f);
    piece.AddExplosionForce(Random::Range(2.0f, 4.0f), at + Random::InsideUnitSphere() * 0.2f, 3);
  }
  for (auto _ : state) World::Get().Step(0.02);
}
BENCHMARK(CorpsePieces)->Arg(250)->Arg(500)->Arg(1000)->Iterations(75)->Unit(benchmark::kMillisecond);

// A level in which many have fallen already. Of the dead nothing is to be left after a second.
void AfterManyThieves(benchmark::State& state) {
  const CrowdedStage stage(16);
  const auto countDead = [] {
    const World::State& world = World::Get().GetState();
    return static_cast<double>(world.graveyard.size() + world.oldGraveyard.size());
  };
  for (int wave = 0; wave < 5; ++wave) {
    stage.SendThieves(100, 100);
    StepLevel(50);
    for (const auto& thief : std::vector(EnemyGenerator::Instance().EnemyList()))
      if (thief) thief->GetDamage(1e6f, nullptr);
    StepLevel(150);
  }
  state.counters["dead"] = countDead();
  for (auto _ : state) World::Get().Step(0.02);
}
BENCHMARK(AfterManyThieves)->Iterations(500)->Unit(benchmark::kMicrosecond);

}  // namespace
