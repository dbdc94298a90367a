/*
 * Holds the costs and neighbours that path finding works with. GraphInfo lays changed costs over
 * the nodes' base costs, and each change drops the shared plans of PathPlan, which were computed
 * from the older costs.
 */
#include "levelmap/paths/Graph.h"

#include "engine/base/Text.h"
#include "levelmap/paths/PathPlan.h"

namespace game {

std::string Graph::ToString() const {
  std::string text;
  for (const Int2 cell : weight.Cells()) {
    text += ToText(std::isinf(weight[cell]) ? -1.0f : weight[cell]) + "\t";
    if (cell.y == size.y - 1) text += "\n";
  }
  return text;
}

Node::Node(Int2 index, Vec3 position, Int2 graphSize, float cost) : Position(position), Cost(cost) {
  // Only steps that stay inside the grid are kept: node (0, 0) of a 3 by 3 graph has {1, 0} and
  // {0, 1}.
  if (index.x >= 1) m_neighbors[m_neighborCount++] = {-1, 0};
  if (index.y >= 1) m_neighbors[m_neighborCount++] = {0, -1};
  if (index.x < graphSize.x - 1) m_neighbors[m_neighborCount++] = {1, 0};
  if (index.y < graphSize.y - 1) m_neighbors[m_neighborCount++] = {0, 1};
}

GraphInfo::GraphInfo(Grid<Node> nodes, int gridSize)
    : m_baseGraph(std::move(nodes)), m_changedNodes(m_baseGraph.Size()), m_gridSize(gridSize) {
  // Plans are filed by the graph's address, and a new graph may lie where an old one was.
  PathPlan::ForgetAll();
}

Vec3 GraphInfo::GetPosition(Int2 index) const {
  return IsValidIndex(index) ? m_baseGraph[index].Position
                             : Vec3::One() * -std::numeric_limits<float>::infinity();
}

std::span<const Int2> GraphInfo::GetNeighbors(Int2 index) const {
  return IsValidIndex(index) ? m_baseGraph[index].Neighbors() : std::span<const Int2>();
}

bool GraphInfo::ChangeNodeCost(Int2 index, float cost) {
  if (!IsValidIndex(index) || m_changedNodes[index] == cost) return false;
  // Listed at its first change only, so this test must come before the cost is stored.
  if (!m_changedNodes[index]) m_changedIndices.push_back(index);
  m_changedNodes[index] = cost;
  PathPlan::ForgetAll();
  return true;
}

void GraphInfo::Reset() {
  for (const Int2 index : m_changedIndices) m_changedNodes[index].reset();
  m_changedIndices.clear();
  PathPlan::ForgetAll();
}

}  // namespace game
