// Keeps the graphs of the levels, and tells those who walk when a cost changes. A level calls InitGraph, and
// makes OnGraphNodeChanged a handler of TerrainGraphChanged.
#pragma once

#include <map>
#include <memory>

#include "core/TSingleton.h"
#include "core/events/TerrainEvent.h"
#include "levelmap/paths/Graph.h"

namespace game {

// A level's grids by grid size. That of size 1 is the base from which the others are made.
class LevelGraphSet {
 public:
  bool IsValid() const { return HasGraph(1); }
  bool HasGraph(int gridSize) const { return m_graphs.contains(gridSize); }
  std::shared_ptr<GraphInfo> GetGraph(int gridSize) const;
  void AddGraph(int gridSize, std::shared_ptr<GraphInfo> graph, bool forceRefresh);

  // NodeCostChanged is sent once, if anything has changed.
  void ChangeNodeCost(const ChangedNodeInfo& info) { ChangeNodesCost({&info, 1}); }
  void ChangeNodesCost(std::span<const ChangedNodeInfo> infos);
  // Forgets all changes.
  void Reset();

 private:
  void ChangeNodeCostInternal(int gridSize, std::span<const Int2> cells);

  std::map<int, std::shared_ptr<GraphInfo>> m_graphs;
};

class PathfindingGraphManager : public TSingleton<PathfindingGraphManager> {
 public:
  // Makes it the current level. One that was played before keeps its nodes, unless forceRefresh.
  void InitGraph(int levelIndex, const Graph& graph, bool forceRefresh);

  // None before InitGraph, and for a grid size that doesn't fit on the map.
  LevelGraphSet* GetGetCurrLevelGraphSet();
  std::shared_ptr<GraphInfo> GetCurrLevelGraphInfo(int gridSize) { return GetGraphInfo(m_current, gridSize); }
  std::shared_ptr<GraphInfo> GetGraphInfo(int levelIndex, int gridSize);

  void OnGraphNodeChanged(const TerrainEvent::TerrainGraphChanged& event);
  void OnGraphNodesChanged(std::span<const ChangedNodeInfo> nodes);

 private:
  friend class TSingleton<PathfindingGraphManager>;
  PathfindingGraphManager() = default;

  std::map<int, LevelGraphSet> m_levelGraphSets;
  int m_current = -1;
};

}  // namespace game
