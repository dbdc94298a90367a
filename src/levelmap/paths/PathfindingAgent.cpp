/*
 * Walks node by node along a plan that holds the cost to the goal. Advance steps onto the node it
 * gave last and picks the cheapest neighbour as the next; whatever changes costs or goal drops
 * m_plan, and Plan builds it again when it is needed. The creator keeps one prototype for each
 * goal cell and size, which follows cost changes, and hands out clones that share its plan until
 * they drop their own pointer to it.
 */
#include "levelmap/paths/PathfindingAgent.h"

#include <set>

#include "core/EventManager_.h"
#include "core/GlobalInfos.h"
#include "core/events/PathfindingEvent.h"
#include "engine/base/Random.h"
#include "levelmap/paths/PathSeed.h"
#include "levelmap/paths/PathfindingGraphManager.h"

namespace game {

namespace {

// Without a graph there is a single node, from which no way leads.
std::shared_ptr<const GraphInfo> GraphForAgent(int gridSize) {
  if (auto graph = PathfindingGraphManager::Instance().GetCurrLevelGraphInfo(gridSize)) return graph;
  return std::make_shared<GraphInfo>(Grid<Node>({1, 1}), 1);
}

}  // namespace

PathfindingAgent::PathfindingAgent(Int2 startPos, Int2 goalPos, int gridSize)
    : m_graphInfo(GraphForAgent(gridSize)), m_originalBornIndex(startPos) {
  SetOut(FirstNode(startPos, true), FirstNode(goalPos, true));
}

PathfindingAgent::~PathfindingAgent() { FollowCostChanges(false); }

// Planning first lets the prototype keep the plan, so that later clones needn't work it out again.
// The copied m_isFollowing must be cleared, since the clone itself was never added as a listener:
// otherwise its own FollowCostChanges(true) would do nothing.
std::shared_ptr<PathfindingAgent> PathfindingAgent::Clone() {
  Plan();
  std::shared_ptr<PathfindingAgent> clone(new PathfindingAgent(*this));
  clone->m_originalBornIndex = m_start;
  clone->m_isFollowing = false;
  return clone;
}

void PathfindingAgent::FollowCostChanges(bool follow) {
  // Asking twice for the same thing does nothing, so the handler is never added twice. It points
  // to this agent, which is why the destructor calls this with false.
  if (std::exchange(m_isFollowing, follow) == follow) return;
  const EventHandler<PathfindingEvent::NodeCostChanged> handler{this,
                                                                &PathfindingAgent::RecomputeShortestPath};
  if (follow)
    EventManager_::Instance().AddEventListener<PathfindingEvent::NodeCostChanged>(handler);
  else
    EventManager_::Instance().RemoveEventListener<PathfindingEvent::NodeCostChanged>(handler);
}

// Takes back the step that was given but not yet made: the next Advance chooses again from
// m_start.
void PathfindingAgent::RecomputeShortestPath() {
  m_next = m_start;
  m_isThere = m_start == m_goal;
  m_plan = nullptr;
}

void PathfindingAgent::SetOut(Int2 start, Int2 goal) {
  m_start = start;
  m_goal = goal;
  RecomputeShortestPath();
  Plan();
}

const PathPlan& PathfindingAgent::Plan() {
  if (!m_plan) m_plan = PathPlan::To(m_goal, *m_graphInfo, m_ownCosts);
  return *m_plan;
}

void PathfindingAgent::Refresh(Int2 currentPos, Int2 targetPos) {
  const Int2 goal = FirstNode(targetPos, true);
  Int2 start = FirstNode(currentPos, true);
  // FirstNode gives (0, 0) for none, which may also be a real node; Covers tells them apart.
  // Somebody who stands where no walkable node holds them starts from an unwalkable one.
  if (!Covers(start, currentPos)) start = FirstNode(currentPos, false);
  if (goal != m_goal) return SetOut(start, goal);
  if (start == m_start) return;
  // The plan knows the cost from every node to the goal, so another start needs no new plan.
  m_start = m_next = start;
  m_isThere = false;
}

void PathfindingAgent::RefreshPath(std::span<const ChangedNodeInfo> changes) {
  for (const auto& [cell, cost] : changes)
    if (const Int2 node = FirstNode(cell, false); Covers(node, cell)) m_ownCosts[node] = cost;
  // This comes before the check for an empty list, so even that takes back the step.
  m_next = m_start;
  if (changes.empty()) return;
  m_plan = nullptr;
  Plan();
}

void PathfindingAgent::SetVirtualObstacle(const std::vector<VirtualObstacle>& obstacles) {
  std::vector<ChangedNodeInfo> changes;
  for (const auto& [cell, cost] : obstacles) changes.push_back({cell, static_cast<float>(cost)});
  if (!changes.empty()) RefreshPath(changes);
}

std::optional<Vec3> PathfindingAgent::GetNextPosition() {
  return Advance(m_round ? *m_round : GlobalInfos::Get(LevelLogicAttribute::CurrentRound));
}

std::optional<Vec3> PathfindingAgent::GetNextPositionPlusRound() {
  return Advance(m_round ? *m_round : GlobalInfos::Get(LevelLogicAttribute::CurrentRoundPlus));
}

std::optional<Vec3> PathfindingAgent::Advance(int round) {
  if (m_isThere) return std::nullopt;
  const PathPlan& plan = Plan();
  // The move is made before the search. If no way leads on, m_next stays equal to m_start, and
  // asking again searches from the same node.
  m_start = m_next;
  // Of equal ways, those with the cheaper first step.
  std::array<Int2, 4> best;
  size_t count = 0;
  std::pair<float, float> bestCost;
  for (const Int2 offset : m_graphInfo->GetNeighbors(m_start)) {
    const Int2 node = m_start + offset;
    // Pairs compare the whole cost first, then the step. With steps of 1 and 2 and remainders of 4
    // and 3, both ways cost 5, and the step of 1 wins.
    const std::pair cost{plan.StepCost(node) + plan.CostFrom(node), plan.StepCost(node)};
    if (std::isinf(cost.first) || (count > 0 && cost > bestCost)) continue;
    // A cheaper pair starts the list anew; an equal one joins it.
    if (cost != bestCost) count = 0;
    bestCost = cost;
    best[count++] = node;
  }
  if (count == 0) return std::nullopt;
  m_next = best[0];
  if (count > 1) {
    // The seed must live until the draw below is done. It depends on the born cell, not on
    // m_start, so agents that meet on their way may still part.
    const PathSeed seed(m_originalBornIndex, round, m_goal.x + m_goal.y + 100);
    m_next = best[static_cast<size_t>(Random::Range(0, static_cast<int>(count)))];
  }
  return m_graphInfo->GetPosition(m_next);
}

bool PathfindingAgent::IsOnTheWay(Int2 currPos, Int2 goalPos) const {
  return (Covers(m_start, currPos) || Covers(m_next, currPos)) && Covers(m_goal, goalPos);
}

Vec3 PathfindingAgent::GetGoalPosition() const { return m_graphInfo->GetPosition(m_goal); }

std::optional<Vec3> PathfindingAgent::GetWayOut(Int2 cell) const {
  const GraphInfo& graph = *m_graphInfo;
  const auto isEverOpen = [&](Int2 node) {
    return !std::isinf(std::min(graph.GetCost(node), graph.GetBaseCost(node)));
  };
  if (!isEverOpen(m_goal)) return std::nullopt;
  // Floods outwards from the goal through nodes that are open now or were at first. Whatever isn't
  // joined in the end has been cut off all along.
  std::set<Int2> joined{m_goal};
  std::vector<Int2> open{m_goal};
  while (!open.empty()) {
    const Int2 node = open.back();
    open.pop_back();
    for (const Int2 offset : graph.GetNeighbors(node))
      if (isEverOpen(node + offset) && joined.insert(node + offset).second) open.push_back(node + offset);
  }
  const auto isJoined = [&](Int2 node) { return joined.contains(node); };
  if (std::ranges::any_of(GetActualMapPos(cell, false), isJoined)) return std::nullopt;

  // Walls that can be broken weigh more than any distance.
  const auto remoteness = [&](Int2 node) {
    // A node 3 across and 4 down with cost 0 counts 25. One that is closed now counts as endless.
    const Int2 way = node - cell;
    return static_cast<float>(way.x * way.x + way.y * way.y) + graph.GetCost(node);
  };
  joined.erase(m_goal);
  const auto nearest = std::ranges::min_element(joined, {}, remoteness);
  // If even the least is endless, all joined nodes are closed at present.
  if (nearest == joined.end() || std::isinf(remoteness(*nearest))) return std::nullopt;
  return graph.GetPosition(*nearest);
}

bool PathfindingAgent::Covers(Int2 node, Int2 cell) const {
  const int size = m_graphInfo->GridSize();
  return cell.x >= node.x && cell.x < node.x + size && cell.y >= node.y && cell.y < node.y + size;
}

bool PathfindingAgent::Qualifies(Int2 node, bool shouldWalkable) const {
  return m_graphInfo->IsValidIndex(node) && !(shouldWalkable && std::isinf(m_graphInfo->GetCost(node)));
}

// A node is the lowest corner of its block, so the search goes back from the cell. For size 2,
// cell (5, 5) lies in the blocks of (4, 4), (4, 5), (5, 4) and (5, 5).
std::vector<Int2> PathfindingAgent::GetActualMapPos(Int2 cell, bool shouldWalkable) const {
  std::vector<Int2> nodes;
  if (cell.x < 0 || cell.y < 0) return nodes;
  for (const Int2 offset : CellRange({m_graphInfo->GridSize(), m_graphInfo->GridSize()}))
    if (Qualifies(cell - offset, shouldWalkable)) nodes.push_back(cell - offset);
  return nodes;
}

// (0, 0) when there is none.
Int2 PathfindingAgent::FirstNode(Int2 cell, bool shouldWalkable) const {
  if (cell.x < 0 || cell.y < 0) return {};
  for (const Int2 offset : CellRange({m_graphInfo->GridSize(), m_graphInfo->GridSize()}))
    if (Qualifies(cell - offset, shouldWalkable)) return cell - offset;
  return {};
}

void PathfindingAgent::Print() {
  const PathPlan& plan = Plan();
  const auto shown = [](float cost) { return std::isinf(cost) ? -1.0f : cost; };
  std::string text;
  for (const Int2 node : CellRange(m_graphInfo->GraphSize())) {
    const float cost = shown(plan.CostFrom(node));
    // Taking off 1 leaves the bare weight; endless costs stay endless and show as -1.
    text += Format("{0},{1},{2}\t", cost, cost, shown(plan.StepCost(node) - 1));
    if (node.y == m_graphInfo->GraphSize().y - 1) text += "\n";
  }
  Log::Write(LogLevel::Info, text);
}

void PathfindingAgentCreator::Init(int levelID) {
  if (std::exchange(m_levelID, levelID) != levelID) Clear();
}

std::shared_ptr<PathfindingAgent> PathfindingAgentCreator::GetPathfindingAgent(Int2 startPos, Int2 goalPos,
                                                                               int gridSize) {
  auto& prototype = m_prototypes[{goalPos.x, goalPos.y, gridSize}];
  if (!prototype) {
    prototype = std::make_unique<PathfindingAgent>(startPos, goalPos, gridSize);
    prototype->FollowCostChanges();
  }
  // The prototype itself moves to the new start, and so its clone is born there. Only another goal
  // node makes it plan again.
  prototype->Refresh(startPos, goalPos);
  return prototype->Clone();
}

std::shared_ptr<PathfindingAgent> PathfindingAgentCreator::GetPathfindingTempAgent(Int2 startPos,
                                                                                   Int2 goalPos,
                                                                                   int gridSize) {
  const auto prototype = m_prototypes.find({goalPos.x, goalPos.y, gridSize});
  if (prototype == m_prototypes.end()) return std::make_shared<PathfindingAgent>(startPos, goalPos, gridSize);
  // Only the clone is refreshed, so the prototype keeps its start.
  const auto agent = prototype->second->Clone();
  agent->Refresh(startPos, goalPos);
  return agent;
}

}  // namespace game
