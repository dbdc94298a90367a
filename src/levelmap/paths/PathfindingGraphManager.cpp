/*
 * Builds a level's base graph from its map, and derives coarser ones from it when they are first
 * asked for. Cost changes go into the base, from there into the derived graphs, and then out as
 * one event to the agents. The sets stay in m_levelGraphSets, so a level that is entered again
 * only has its changes undone.
 */
#include "levelmap/paths/PathfindingGraphManager.h"

#include "core/EventManager_.h"
#include "core/events/PathfindingEvent.h"

namespace game {

namespace {

// A block costs as much as its dearest cell.
float BlockCost(const GraphInfo& base, Int2 corner, int gridSize, float (GraphInfo::*costOf)(Int2) const) {
  float cost = -1;
  for (const Int2 offset : CellRange({gridSize, gridSize}))
    cost = std::max(cost, (base.*costOf)(corner + offset));
  return cost;
}

// A block needs room for all its cells, so a map of 10 by 8 has 9 by 7 nodes of size 2. The nodes
// get the costs from the level's beginning; AddGraph puts in later changes.
std::shared_ptr<GraphInfo> DeriveGraph(const GraphInfo& base, int gridSize) {
  const Int2 across{gridSize - 1, gridSize - 1};
  Grid<Node> nodes(base.GraphSize() - across);
  for (const Int2 index : nodes.Cells()) {
    const Vec3 middle = (base.GetPosition(index) + base.GetPosition(index + across)) * 0.5f;
    nodes[index] =
        Node(index, middle, nodes.Size(), BlockCost(base, index, gridSize, &GraphInfo::GetBaseCost));
  }
  return std::make_shared<GraphInfo>(std::move(nodes), gridSize);
}

}  // namespace

std::shared_ptr<GraphInfo> LevelGraphSet::GetGraph(int gridSize) const {
  const auto found = m_graphs.find(gridSize);
  return found == m_graphs.end() ? nullptr : found->second;
}

void LevelGraphSet::AddGraph(int gridSize, std::shared_ptr<GraphInfo> graph, bool forceRefresh) {
  if (HasGraph(gridSize) && !forceRefresh) return;
  m_graphs[gridSize] = std::move(graph);
  // The new graph knows only the first costs, so the cells that have changed until now are worked
  // out again for it. For size 1 this does nothing.
  if (IsValid()) ChangeNodeCostInternal(gridSize, GetGraph(1)->GetChangedNodeIndices());
}

void LevelGraphSet::ChangeNodesCost(std::span<const ChangedNodeInfo> infos) {
  if (!IsValid()) return;
  std::vector<Int2> changed;
  for (const ChangedNodeInfo& info : infos)
    if (GetGraph(1)->ChangeNodeCost(info.index, info.cost)) changed.push_back(info.index);
  if (changed.empty()) return;
  // The base has all its new costs by now, which the blocks read. The event comes last, so that
  // whoever plans on hearing it finds every size up to date.
  for (const auto& [gridSize, graph] : m_graphs) ChangeNodeCostInternal(gridSize, changed);
  EventManager_::Instance().DispatchEvent<PathfindingEvent::NodeCostChanged>();
}

void LevelGraphSet::ChangeNodeCostInternal(int gridSize, std::span<const Int2> cells) {
  if (gridSize <= 1) return;
  const GraphInfo& base = *GetGraph(1);
  GraphInfo& derived = *GetGraph(gridSize);
  // With size 2 a cell lies in up to four blocks. Each is computed anew from all its cells, since
  // a cell that gets cheaper may leave another as the dearest.
  for (const Int2 cell : cells)
    for (const Int2 offset : CellRange({gridSize, gridSize}))
      derived.ChangeNodeCost(cell - offset, BlockCost(base, cell - offset, gridSize, &GraphInfo::GetCost));
}

void LevelGraphSet::Reset() {
  for (const auto& [gridSize, graph] : m_graphs) graph->Reset();
}

void PathfindingGraphManager::InitGraph(int levelIndex, const Graph& graph, bool forceRefresh) {
  m_current = levelIndex;
  LevelGraphSet& set = m_levelGraphSets[levelIndex];
  if (set.IsValid() && !forceRefresh) return set.Reset();
  set = {};
  // A map that couldn't be built mustn't be remembered.
  if (!graph.weight.Contains({0, 0})) return;
  Grid<Node> nodes(graph.size);
  for (const Int2 cell : nodes.Cells())
    nodes[cell] = Node(cell, graph.position[cell], graph.size, graph.weight[cell]);
  set.AddGraph(1, std::make_shared<GraphInfo>(std::move(nodes), 1), false);
}

LevelGraphSet* PathfindingGraphManager::GetGetCurrLevelGraphSet() {
  const auto found = m_levelGraphSets.find(m_current);
  return found == m_levelGraphSets.end() ? nullptr : &found->second;
}

std::shared_ptr<GraphInfo> PathfindingGraphManager::GetGraphInfo(int levelIndex, int gridSize) {
  const auto found = m_levelGraphSets.find(levelIndex);
  if (found == m_levelGraphSets.end() || !found->second.IsValid()) return nullptr;
  LevelGraphSet& set = found->second;
  const auto base = set.GetGraph(1);
  // The far corner of the first block must be on the map: size 3 needs cell (2, 2). Otherwise
  // nothing is added and the result is null.
  if (!set.HasGraph(gridSize) && base->IsValidIndex({gridSize - 1, gridSize - 1}))
    set.AddGraph(gridSize, DeriveGraph(*base, gridSize), false);
  return set.GetGraph(gridSize);
}

void PathfindingGraphManager::OnGraphNodeChanged(const TerrainEvent::TerrainGraphChanged& event) {
  OnGraphNodesChanged({event.node, 1});
}

void PathfindingGraphManager::OnGraphNodesChanged(std::span<const ChangedNodeInfo> nodes) {
  if (LevelGraphSet* set = GetGetCurrLevelGraphSet()) set->ChangeNodesCost(nodes);
}

}  // namespace game
