// What the cheapest way to a goal costs from each node of a graph.
#pragma once

#include <map>
#include <memory>

#include "levelmap/paths/Graph.h"

namespace game {

class PathPlan {
 public:
  // Weights of nodes for somebody alone. Where the map has changed since the level began, the map's holds.
  using OwnCosts = std::map<Int2, float>;

  // As the costs are now. All who ask for the same share one plan, so that a crowd plans as fast as one
  // thief.
  static std::shared_ptr<const PathPlan> To(Int2 goal, const GraphInfo& graph, const OwnCosts& ownCosts);
  // Graphs call this whenever they change.
  static void ForgetAll();

  PathPlan(const GraphInfo& graph, Int2 goal, const OwnCosts& ownCosts);

  // Endless where no way leads to the goal.
  float CostFrom(Int2 node) const { return m_costs[node]; }
  // Of the step into it: its weight plus 1.
  float StepCost(Int2 node) const { return m_steps[node]; }

 private:
  Grid<float> m_steps, m_costs;
};

}  // namespace game
