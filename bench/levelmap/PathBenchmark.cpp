#include <benchmark/benchmark.h>

#include "engine/scene/World.h"
#include "levelmap/paths/PathfindingAgent.h"
#include "levelmap/paths/PathfindingGraphManager.h"

using namespace game;

namespace {

constexpr Int2 kMapSize{14, 20}, kLargestMap{64, 64};

// Lanes two cells wide that wind from left to right, so that every plan covers the whole map.
void UseWindingMap(Int2 size) {
  World::Get().Reset();
  Graph graph(size);
  for (const Int2 cell : graph.weight.Cells()) {
    const bool isGap = cell.y % 6 == 2 ? cell.x >= size.x - 2 : cell.x < 2;
    if (cell.y % 3 == 2 && !isGap) graph.weight[cell] = std::numeric_limits<float>::infinity();
  }
  PathfindingGraphManager::Instance().InitGraph(1, graph, true);
}

// One cell changes under 300 agents, who are all still at the start and want to know where to go. This is to
// take at most 2 ms, since it happens between two frames.
void Replan(benchmark::State& state, Int2 size) {
  UseWindingMap(size);
  std::vector<std::shared_ptr<PathfindingAgent>> agents;
  for (int i = 0; i < 300; ++i) {
    agents.push_back(
        PathfindingAgentCreator::Instance().GetPathfindingAgent({i % 14, i / 14 % 2}, size - Int2{1, 1}, 1));
    agents.back()->FollowCostChanges();
  }
  ChangedNodeInfo change{{6, 9}, 0};
  for (auto _ : state) {
    change.cost = 6 - change.cost;
    PathfindingGraphManager::Instance().OnGraphNodeChanged({&change});
    for (const auto& agent : agents) benchmark::DoNotOptimize(agent->GetNextPosition());
  }
}
BENCHMARK_CAPTURE(Replan, usual, kMapSize)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Replan, largest, kLargestMap)->Unit(benchmark::kMillisecond);

void NextNode(benchmark::State& state) {
  UseWindingMap(kMapSize);
  constexpr Int2 kGoal = {13, 19};
  PathfindingAgent agent({0, 0}, kGoal);
  int steps = 0;
  for (auto _ : state) {
    if (++steps % 80 == 0) agent.Refresh({0, 0}, kGoal);
    benchmark::DoNotOptimize(agent.GetNextPosition());
  }
}
BENCHMARK(NextNode);

}  // namespace
