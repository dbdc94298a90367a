/*
 * Draws the way that thieves of the coming round will take between two cells. SetLinePoints fixes
 * the round and subscribes; a cost change only marks the line as outdated, and the next OnFrame
 * draws it again. When the wave really starts, it asks by an event to be removed.
 */
#include "levelmap/signs/LineDrawer.h"

#include "core/EventManager_.h"
#include "core/events/LevelLogicEvent.h"
#include "core/events/PathfindingEvent.h"
#include "core/events/TerrainEvent.h"
#include "engine/picture/LineRenderer.h"
#include "levelmap/Tile.h"
#include "levelmap/paths/PathfindingAgent.h"

namespace game {

REGISTER_CLASS(LineDrawer)

namespace {
constexpr float kLineWidth = 0.5f;
constexpr float kAboveGround = 0.05f;
constexpr int kLerpPointLevel = 2;
constexpr size_t kNoLoop = 50;  // cells; a way that goes in circles ends too
}  // namespace

void LineDrawer::OnCreate() {
  m_line = GetComponent<LineRenderer>();
  m_line->SetEnabled(false);
}

void LineDrawer::OnDisable() { m_subscriptions.Clear(); }

void LineDrawer::SetLinePoints(Int2 from, Int2 to) {
  m_from = from;
  m_to = to;
  m_round = GlobalInfos::Get(LevelLogicAttribute::CurrentRoundPlus);
  // Without this, a second call would add the same handlers again.
  m_subscriptions.Clear();
  m_subscriptions.Add<LevelLogicEvent::OnGoNextWaveRealStart>({this, &LineDrawer::DestroySelf});
  m_subscriptions.Add<PathfindingEvent::NodeCostChanged>([this] { m_isOutdated = true; });
  Draw();
}

// Not at once: often many costs change together, also while the map goes.
void LineDrawer::OnFrame() {
  if (m_isOutdated) Draw();
}

void LineDrawer::Draw() {
  m_isOutdated = false;
  const std::vector<Vec3> way = FindWay();
  m_line->SetEnabled(!way.empty());
  if (way.empty()) return;
  std::vector<Vec3> points = AddLerpPoints(way, kLerpPointLevel);
  const auto* tiles = GlobalInfos::Get(TerrainAttribute::Tiles);
  // The agent's way begins with the first node after the start, so the start is put in front. The
  // stretch between them gets no points in between.
  points.insert(points.begin(), (*tiles)[m_from]->CraftPos());
  for (Vec3& point : points) point.y += kAboveGround;
  m_line->SetPoints(std::move(points));
  m_line->startWidth = m_line->endWidth = kLineWidth;
}

std::vector<Vec3> LineDrawer::FindWay() const {
  const auto agent = PathfindingAgentCreator::Instance().GetPathfindingAgent(m_from, m_to, 1);
  agent->SetVirtualObstacle(GetVirtualObstacles(m_from, m_round));
  // Keeps a later redraw on the round for which the line was made.
  agent->SetRound(m_round);
  std::vector<Vec3> way;
  while (way.size() <= kNoLoop) {
    const std::optional<Vec3> next = agent->GetNextPositionPlusRound();
    if (!next) break;
    way.push_back(*next);
    // The first node never ends the way, even if it is close to the goal.
    if (way.size() > 1 && Distance(*next, agent->GetGoalPosition()) < 0.1f) break;
  }
  return way;
}

void LineDrawer::DestroySelf() {
  EventManager_::Instance().DispatchEvent(TerrainEvent::RemoveEnemyMovingTip{&Owner()});
}

// Level 2 puts two points into each gap, at 1/3 and 2/3, so 4 points become 10. A single point
// comes back alone.
std::vector<Vec3> AddLerpPoints(const std::vector<Vec3>& points, int level) {
  std::vector<Vec3> finer;
  for (size_t i = 0; i + 1 < points.size(); ++i)
    for (int j = 0; j <= level; ++j)
      finer.push_back(Lerp(points[i], points[i + 1], static_cast<float>(j) / static_cast<float>(level + 1)));
  if (!points.empty()) finer.push_back(points.back());
  return finer;
}

}  // namespace game
