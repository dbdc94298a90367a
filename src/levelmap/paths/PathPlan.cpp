/*
 * Works out the cost to one goal from all nodes at once and shares the result. To files plans by
 * graph address, goal and own costs; ForgetAll empties that store, while those who hold a plan
 * keep it alive.
 */
#include "levelmap/paths/PathPlan.h"

#include <queue>
#include <tuple>

namespace game {

namespace {
std::map<std::tuple<const GraphInfo*, Int2, PathPlan::OwnCosts>, std::shared_ptr<const PathPlan>> g_plans;
}

std::shared_ptr<const PathPlan> PathPlan::To(Int2 goal, const GraphInfo& graph, const OwnCosts& ownCosts) {
  auto& plan = g_plans[{&graph, goal, ownCosts}];
  if (!plan) plan = std::make_shared<PathPlan>(graph, goal, ownCosts);
  return plan;
}

void PathPlan::ForgetAll() { g_plans.clear(); }

// Dijkstra's search, backwards from the goal.
PathPlan::PathPlan(const GraphInfo& graph, Int2 goal, const OwnCosts& ownCosts)
    : m_steps(graph.GraphSize()), m_costs(graph.GraphSize()) {
  // A step must cost something, or the walkers would go in circles.
  const auto stepOf = [](float weight) { return std::max(weight, 0.0f) + 1; };
  for (const Int2 node : m_steps.Cells()) {
    // An infinite weight stays infinite, so no way leads through that node; a negative one counts
    // as 0 and gives a step of 1.
    m_steps[node] = stepOf(graph.GetCost(node));
    m_costs[node] = std::numeric_limits<float>::infinity();
  }
  for (const auto& [node, weight] : ownCosts)
    if (!graph.IsChanged(node)) m_steps[node] = stepOf(weight);

  using Entry = std::pair<float, Int2>;
  // The standard queue puts the greatest on top; the reversed comparison brings up the cheapest.
  const auto isDearer = [](const Entry& a, const Entry& b) { return a.first > b.first; };
  std::priority_queue<Entry, std::vector<Entry>, decltype(isDearer)> open(isDearer);
  m_costs[goal] = 0;
  open.push({0.0f, goal});
  while (!open.empty()) {
    const auto [cost, node] = open.top();
    open.pop();
    if (cost > m_costs[node]) continue;  // a cheaper way has been found since
    // Whoever comes from a neighbour pays for entering this node. With weights of 0 the goal costs
    // 0, its neighbours 1 and theirs 2.
    const float through = m_steps[node] + cost;
    for (const Int2 offset : graph.GetNeighbors(node)) {
      if (through >= m_costs[node + offset]) continue;
      m_costs[node + offset] = through;
      open.push({through, node + offset});
    }
  }
}

}  // namespace game
