// The search of one agent: D* Lite, in the optimised form of Koenig and Likhachev. For each node, g is what
// the way from there to the goal is known to cost and rhs what its neighbours say; where they differ, the
// node waits in the queue.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "levelmap/paths/Graph.h"

namespace game {

class PathSearch {
 public:
  explicit PathSearch(const GraphInfo& graph);

  // From scratch, with the costs that the graph has now. Own costs stay.
  void Plan(Int2 start, Int2 goal);
  // Mends the plan for another start, and for own costs of some nodes.
  void Repair(Int2 start, std::span<const ChangedNodeInfo> ownCosts = {});

  float G(Int2 node) const { return At(node).g; }
  float Rhs(Int2 node) const { return At(node).rhs; }
  // Of the step into it.
  float StepCost(Int2 node) const { return At(node).step; }

 private:
  // Both parts of a key in one number that sorts like them.
  using Key = uint64_t;
  struct State {
    float g, rhs;
    float step;
    float ownCost;  // NaN: none
    int16_t row, column;
    int place;  // in the queue, or one of the two below
  };
  static constexpr int kNotQueued = -1, kBorder = -2;
  struct Entry {
    Key key;
    int state;
  };

  // A border of states that nobody enters lies around the grid, so that each node has four neighbours.
  int IndexOf(Int2 node) const { return (node.x + 1) * m_stride + node.y + 1; }
  const State& At(Int2 node) const { return m_states[static_cast<size_t>(IndexOf(node))]; }
  State& At(int index) { return m_states[static_cast<size_t>(index)]; }
  std::array<int, 4> Neighbors(int index) const {
    return {index - m_stride, index - 1, index + m_stride, index + 1};
  }
  void ReadCost(Int2 node);
  Key CalculateKey(const State& state) const;
  void UpdateState(int index);
  void Reconsider(int index);
  void ComputeShortestPath();
  void Lower(int index);
  void Raise(int index);

  void Dequeue(State& state);
  void Sift(size_t place, Entry entry);
  void Put(size_t place, Entry entry);

  const GraphInfo* m_graph;
  int m_stride;
  std::vector<State> m_states;
  std::vector<Entry> m_openList;  // a binary heap, whose states know their places in it
  Int2 m_start;
  int m_goal = 0;
  float m_km = 0;  // how far the start has moved
};

}  // namespace game
