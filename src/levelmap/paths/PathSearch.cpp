/*
 * Keeps the cheapest way to a goal for one agent and mends it instead of searching anew. Plan
 * resets all nodes and starts from the goal; Repair, which needs an earlier Plan, takes in a moved
 * start and new own costs. Both end in ComputeShortestPath, which settles queued nodes through
 * Lower and Raise. UpdateState keeps the rule that a node is queued exactly while its g and rhs
 * differ. The graph must outlive the search.
 */
#include "levelmap/paths/PathSearch.h"

#include <bit>

namespace game {

namespace {
constexpr float kUnknownCost = std::numeric_limits<float>::infinity();
constexpr float kNoOwnCost = std::numeric_limits<float>::quiet_NaN();
}  // namespace

// A grid of 3 by 4 gets 5 by 6 states, and node (0, 0) has index 7. All begin as border; Plan
// makes the inner ones ordinary nodes.
PathSearch::PathSearch(const GraphInfo& graph)
    : m_graph(&graph),
      m_stride(graph.GraphSize().y + 2),
      m_states(static_cast<size_t>((graph.GraphSize().x + 2) * m_stride),
               {kUnknownCost, kUnknownCost, kUnknownCost, kNoOwnCost, 0, 0, kBorder}) {
  for (const Int2 node : CellRange(graph.GraphSize())) {
    State& state = At(IndexOf(node));
    state.row = static_cast<int16_t>(node.x);
    state.column = static_cast<int16_t>(node.y);
  }
}

void PathSearch::ReadCost(Int2 node) {
  State& state = At(IndexOf(node));
  const bool isOwn = !std::isnan(state.ownCost) && !m_graph->IsChanged(node);
  // A step must cost something, or the search would run in circles.
  state.step = std::max(isOwn ? state.ownCost : m_graph->GetCost(node), 0.0f) + 1;
}

void PathSearch::Plan(Int2 start, Int2 goal) {
  m_openList.clear();
  m_km = 0;
  for (const Int2 node : CellRange(m_graph->GraphSize())) {
    State& state = At(IndexOf(node));
    state.g = state.rhs = kUnknownCost;
    state.place = kNotQueued;
    // The step is a copy: a later change in the graph isn't seen until the node's cost is read
    // again.
    ReadCost(node);
  }
  m_start = start;
  m_goal = IndexOf(goal);
  At(m_goal).rhs = 0;
  UpdateState(m_goal);
  ComputeShortestPath();
}

void PathSearch::Repair(Int2 start, std::span<const ChangedNodeInfo> ownCosts) {
  // A moved start can lower a key by no more than this distance. Adding it to new keys keeps the
  // old ones from being too high, so the queue needn't be rebuilt.
  m_km += static_cast<float>(std::abs(start.x - m_start.x) + std::abs(start.y - m_start.y));
  m_start = start;
  for (const auto& [node, cost] : ownCosts) {
    At(IndexOf(node)).ownCost = cost;
    ReadCost(node);
    // Impassable neighbours too: one of them may be the start, or be the next to open.
    for (const int neighbor : Neighbors(IndexOf(node))) Reconsider(neighbor);
  }
  ComputeShortestPath();
}

PathSearch::Key PathSearch::CalculateKey(const State& state) const {
  const float cost = std::min(state.g, state.rhs);
  const int distance = std::abs(state.row - m_start.x) + std::abs(state.column - m_start.y);
  // Floats that aren't negative sort like their bits.
  return Key{std::bit_cast<uint32_t>(cost + static_cast<float>(distance) + m_km)} << 32 |
         std::bit_cast<uint32_t>(cost);
}

void PathSearch::UpdateState(int index) {
  State& state = At(index);
  if (state.g == state.rhs) return Dequeue(state);
  if (state.place == kNotQueued) {
    state.place = static_cast<int>(m_openList.size());
    m_openList.emplace_back();
  }
  Sift(static_cast<size_t>(state.place), {CalculateKey(state), index});
}

// Asks all its neighbours again.
void PathSearch::Reconsider(int index) {
  State& state = At(index);
  if (state.place == kBorder || index == m_goal) return;
  state.rhs = kUnknownCost;
  for (const int neighbor : Neighbors(index))
    state.rhs = std::min(state.rhs, At(neighbor).step + At(neighbor).g);
  UpdateState(index);
}

void PathSearch::ComputeShortestPath() {
  const State& start = At(m_start);
  // Stops once the start is settled and no queued key is below its own, so nodes off the way may
  // still be unsettled.
  while (!m_openList.empty() && (m_openList[0].key < CalculateKey(start) || start.rhs > start.g)) {
    const Entry top = m_openList[0];
    const State& state = At(top.state);
    // A key from before the start moved may be too low; it is renewed and sinks to its place
    // before the node is handled.
    if (const Key key = CalculateKey(state); top.key < key)
      Sift(0, {key, top.state});
    else if (state.g > state.rhs)
      Lower(top.state);
    else
      Raise(top.state);
  }
}

// The node is cheaper than was known: so may its neighbours be.
void PathSearch::Lower(int index) {
  State& state = At(index);
  state.g = state.rhs;
  Dequeue(state);
  const float through = state.step + state.g;
  for (const int neighbor : Neighbors(index)) {
    State& other = At(neighbor);
    if (through >= other.rhs || other.place == kBorder) continue;
    other.rhs = through;
    UpdateState(neighbor);
  }
}

// The node is dearer than was known: whoever went through it looks again.
void PathSearch::Raise(int index) {
  State& state = At(index);
  // Must be taken before g is lost. The neighbours' rhs came from this same sum, so comparing
  // floats for equality finds those who relied on it.
  const float through = state.step + state.g;
  state.g = kUnknownCost;
  for (const int neighbor : Neighbors(index))
    if (At(neighbor).rhs == through) Reconsider(neighbor);
  // If rhs is still finite, the node is queued again and Lower can settle it later; otherwise it
  // leaves the queue.
  UpdateState(index);
}

void PathSearch::Dequeue(State& state) {
  if (state.place == kNotQueued) return;
  const auto place = static_cast<size_t>(std::exchange(state.place, kNotQueued));
  const Entry last = m_openList.back();
  m_openList.pop_back();
  // The last entry fills the gap, unless it was the one removed.
  if (place < m_openList.size()) Sift(place, last);
}

// Puts the entry into the heap, starting from a place that is free.
void PathSearch::Sift(size_t place, Entry entry) {
  // Moves up while the parent is larger, then down while a child is smaller. The entry itself is
  // written only at the end, so the free place may hold anything.
  for (size_t parent; place > 0 && entry.key < m_openList[parent = (place - 1) / 2].key; place = parent)
    Put(place, m_openList[parent]);
  const size_t count = m_openList.size();
  for (size_t child; (child = 2 * place + 1) < count; place = child) {
    // Adds 1 if the right child exists and is smaller: of places 3 and 4 below place 1, the
    // smaller one moves up.
    child += child + 1 < count && m_openList[child + 1].key < m_openList[child].key;
    if (entry.key <= m_openList[child].key) break;
    Put(place, m_openList[child]);
  }
  Put(place, entry);
}

void PathSearch::Put(size_t place, Entry entry) {
  m_openList[place] = entry;
  // Dequeue and UpdateState find entries by this number, so an entry may move only through here.
  At(entry.state).place = static_cast<int>(place);
}

}  // namespace game
