// The map as path finding sees it.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "levelmap/Grid.h"

namespace game {

// What the tile map hands over.
struct Graph {
  explicit Graph(Int2 size = {}) : size(size), position(size), weight(size) {}
  // The weights, row by row; -1 for impassable.
  std::string ToString() const;

  Int2 size;
  Grid<Vec3> position;
  Grid<float> weight;
};

struct ChangedNodeInfo {
  Int2 index;
  float cost = 0;
};

class Node {
 public:
  Node() = default;
  Node(Int2 index, Vec3 position, Int2 graphSize, float cost);
  // The steps to them.
  std::span<const Int2> Neighbors() const { return {m_neighbors.data(), m_neighborCount}; }

  Vec3 Position;
  float Cost = 0;  // of entering it, when the level began

 private:
  std::array<Int2, 4> m_neighbors;
  size_t m_neighborCount = 0;
};

// The nodes for those who are GridSize cells wide: each stands for the block of cells from its own index on.
// Costs that change during the level lie on top of theirs.
class GraphInfo {
 public:
  GraphInfo(Grid<Node> nodes, int gridSize);

  int GridSize() const { return m_gridSize; }
  Int2 GraphSize() const { return m_baseGraph.Size(); }
  bool IsValidIndex(Int2 index) const { return m_baseGraph.Contains(index); }

  // Outside the grid costs are -1, positions negative infinity, and there are no neighbours.
  float GetCost(Int2 index) const;
  bool IsChanged(Int2 index) const { return IsValidIndex(index) && m_changedNodes[index]; }
  float GetBaseCost(Int2 index) const { return IsValidIndex(index) ? m_baseGraph[index].Cost : -1; }
  Vec3 GetPosition(Int2 index) const;
  std::span<const Int2> GetNeighbors(Int2 index) const;

  // False outside the grid, and when it has been changed to that already.
  bool ChangeNodeCost(Int2 index, float cost);
  bool HasChangedNodes() const { return !m_changedIndices.empty(); }
  const std::vector<Int2>& GetChangedNodeIndices() const { return m_changedIndices; }
  void Reset();

 private:
  Grid<Node> m_baseGraph;
  Grid<std::optional<float>> m_changedNodes;
  std::vector<Int2> m_changedIndices;
  int m_gridSize;
};

inline float GraphInfo::GetCost(Int2 index) const {
  return IsValidIndex(index) ? m_changedNodes[index].value_or(m_baseGraph[index].Cost) : -1;
}

}  // namespace game
