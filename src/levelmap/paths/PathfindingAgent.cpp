#include "levelmap/paths/PathfindingAgent.h"

#include <deque>
#include <limits>

#include "levelmap/Tile.h"

namespace game {

namespace {

constexpr float kUnreachable = std::numeric_limits<float>::infinity();
constexpr Int2 kSides[] = {{-1, 0}, {0, 1}, {1, 0}, {0, -1}};

const TileGrid& Tiles() {
  static const TileGrid none;
  const auto* tiles = GlobalInfos::Get<const TileGrid*>(TerrainAttribute::Tiles);
  return tiles ? *tiles : none;
}

}  // namespace

void PathfindingAgent::RefreshWithResetBornIndex(Int2 currentPos, Int2 targetPos) {
  m_cell = currentPos;
  m_goal = targetPos;
  Plan();
}

void PathfindingAgent::SetVirtualObstacle(std::vector<VirtualObstacle> obstacles) {
  m_obstacles = std::move(obstacles);
  Plan();
}

// Spreads from the goal until no cell gets cheaper.
void PathfindingAgent::Plan() {
  const TileGrid& tiles = Tiles();
  Grid<float> costs(tiles.Size()), entering(tiles.Size());
  for (int x = 0; x < tiles.Size().x; ++x)
    for (int y = 0; y < tiles.Size().y; ++y) {
      costs[{x, y}] = kUnreachable;
      entering[{x, y}] = tiles[{x, y}]->type == TileType::Road ? 1 : kUnreachable;
    }
  for (const VirtualObstacle& obstacle : m_obstacles)
    if (tiles.Contains(obstacle.cell)) entering[obstacle.cell] += static_cast<float>(obstacle.cost);
  m_next = Grid<std::optional<Int2>>(tiles.Size());
  if (!tiles.Contains(m_goal)) return;
  costs[m_goal] = 0;
  for (std::deque<Int2> changed{m_goal}; !changed.empty(); changed.pop_front()) {
    const Int2 cell = changed.front();
    for (const Int2 side : kSides) {
      const Int2 next = cell + side;
      const float cost = costs[cell] + entering[cell];
      if (!tiles.Contains(next) || entering[next] == kUnreachable || cost >= costs[next]) continue;
      costs[next] = cost;
      m_next[next] = cell;
      changed.push_back(next);
    }
  }
}

std::optional<Vec3> PathfindingAgent::GetNextPositionPlusRound() {
  if (!m_next.Contains(m_cell) || !m_next[m_cell]) return std::nullopt;
  m_cell = *m_next[m_cell];
  return Tiles()[m_cell]->CraftPos();
}

Vec3 PathfindingAgent::GetGoalPosition() const {
  return Tiles().Contains(m_goal) ? Tiles()[m_goal]->CraftPos() : Vec3();
}

}  // namespace game
