// Knows the cheapest way to a goal, and hands it out node by node. Entering a node costs its weight plus 1.
//
//   m_agent = PathfindingAgentCreator::Instance().GetPathfindingAgent(born, goal, 1);
//   m_agent->FollowCostChanges();
//   m_agent->SetVirtualObstacle(GetVirtualObstacles(born, round));
//   const std::optional<Vec3> next = m_agent->GetNextPosition();
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <span>
#include <tuple>
#include <vector>

#include "core/TSingleton.h"
#include "levelmap/paths/Graph.h"
#include "levelmap/paths/PathPlan.h"
#include "levelmap/paths/VirtualObstacles.h"

namespace game {

class PathfindingAgent {
 public:
  // On the current level's graph; without one it finds no way. All places are cells of the map.
  PathfindingAgent(Int2 startPos, Int2 goalPos, int gridSize = 1);
  PathfindingAgent& operator=(const PathfindingAgent&) = delete;
  ~PathfindingAgent();
  // With the same plan. It is born where this one's start is, and follows no changes yet.
  std::shared_ptr<PathfindingAgent> Clone();

  // Makes RecomputeShortestPath a handler of NodeCostChanged, until told otherwise or until it is gone.
  void FollowCostChanges(bool follow = true);
  // It plans when it is next asked: often many costs change at once.
  void RecomputeShortestPath();

  // For somebody who isn't where the agent thinks, or has another goal.
  void Refresh(Int2 currentPos, Int2 targetPos);
  // Costs for this agent alone. Where the map has changed since the level began, the map's holds.
  void RefreshPath(std::span<const ChangedNodeInfo> changes);
  void SetVirtualObstacle(const std::vector<VirtualObstacle>& obstacles);

  // It chooses as those of this round do, however many have begun since.
  void SetRound(int round) { m_round = round; }
  // Moves on to the node that it gave last, and gives the place of the next; none where no way leads on. It
  // doesn't stop at the goal. Among equal ways all agents of one round, born cell and goal choose the same.
  // Without a round of its own it is the running one.
  std::optional<Vec3> GetNextPosition();
  // The same, but without a round of its own it is the coming one.
  std::optional<Vec3> GetNextPositionPlusRound();
  // Whether currPos is the node that it comes from or goes to, and goalPos its goal.
  bool IsOnTheWay(Int2 currPos, Int2 goalPos) const;
  // False after a new plan, until GetNextPosition has been asked.
  bool HasNext() const { return m_next != m_start; }
  Vec3 GetGoalPosition() const;
  // From where it is; endless where no way leads on.
  float GetWayCost() { return Plan().CostFrom(m_start); }
  // For somebody in a pocket, from which no way leads on now, nor did when the level began: the nearest place
  // from which one does. None where a way has only been closed since, as it may open again.
  std::optional<Vec3> GetWayOut(Int2 cell) const;

  // The nodes whose block holds the cell.
  std::vector<Int2> GetActualMapPos(Int2 cell, bool shouldWalkable) const;
  // Logs the plan.
  void Print();

 private:
  PathfindingAgent(const PathfindingAgent&) = default;
  Int2 FirstNode(Int2 cell, bool shouldWalkable) const;
  bool Covers(Int2 node, Int2 cell) const;
  bool Qualifies(Int2 node, bool shouldWalkable) const;
  void SetOut(Int2 start, Int2 goal);
  const PathPlan& Plan();
  std::optional<Vec3> Advance(int round);

  std::shared_ptr<const GraphInfo> m_graphInfo;
  PathPlan::OwnCosts m_ownCosts;
  std::shared_ptr<const PathPlan> m_plan;  // none after a change
  Int2 m_start, m_next, m_goal;            // nodes
  Int2 m_originalBornIndex;
  std::optional<int> m_round;
  bool m_isThere = false;  // it was to begin at its goal: no way leads on
  bool m_isFollowing = false;
};

// Keeps one planned agent for each goal and size, and gives out copies.
class PathfindingAgentCreator : public TSingleton<PathfindingAgentCreator> {
 public:
  // Another level's plans are forgotten.
  void Init(int levelID);
  void Clear() { m_prototypes.clear(); }

  std::shared_ptr<PathfindingAgent> GetPathfindingAgent(Int2 startPos, Int2 goalPos, int gridSize);
  // For trying a way: leaves nothing behind.
  std::shared_ptr<PathfindingAgent> GetPathfindingTempAgent(Int2 startPos, Int2 goalPos, int gridSize);

 private:
  friend class TSingleton<PathfindingAgentCreator>;
  PathfindingAgentCreator() = default;

  std::map<std::tuple<int, int, int>, std::unique_ptr<PathfindingAgent>> m_prototypes;
  int m_levelID = -1;
};

}  // namespace game
