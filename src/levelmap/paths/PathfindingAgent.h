// Knows the shortest way over the map's roads to a goal, and goes it cell by cell.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "core/TSingleton.h"
#include "levelmap/Grid.h"
#include "levelmap/paths/VirtualObstacles.h"

namespace game {

class PathfindingAgent {
 public:
  PathfindingAgent(Int2 startPos, Int2 goalPos) { RefreshWithResetBornIndex(startPos, goalPos); }

  void RefreshWithResetBornIndex(Int2 currentPos, Int2 targetPos);
  void SetVirtualObstacle(std::vector<VirtualObstacle> obstacles);
  // Where the next cell lies in the world; none where no way leads on.
  std::optional<Vec3> GetNextPositionPlusRound();
  Vec3 GetGoalPosition() const;

 private:
  void Plan();

  Int2 m_cell, m_goal;
  std::vector<VirtualObstacle> m_obstacles;
  Grid<std::optional<Int2>> m_next;  // from each cell the one that leads to the goal
};

class PathfindingAgentCreator : public TSingleton<PathfindingAgentCreator> {
 public:
  std::shared_ptr<PathfindingAgent> GetPathfindingAgent(Int2 startPos, Int2 goalPos, int /*gridSize*/) {
    return std::make_shared<PathfindingAgent>(startPos, goalPos);
  }

 private:
  friend class TSingleton<PathfindingAgentCreator>;
  PathfindingAgentCreator() = default;
};

}  // namespace game
