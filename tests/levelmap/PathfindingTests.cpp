/*
 * Checks the way an agent takes through a small map and the random choice of cells that are made
 * dear for path finding.
 */
#include "engine/base/Random.h"
#include "levelmap/paths/PathfindingAgent.h"
#include "tests/levelmap/MapStage.h"

using namespace game;

TEST(PathfindingAgent, GoesAroundWallsAndDearCells) {
  MapStage stage({"...",  //
                  ".#.",  //
                  "..."});
  PathfindingAgent agent({0, 1}, {2, 1});
  // Both ways around the wall are equally long, so the extra cost on the left cell decides. The x
  // values show it: column 2 for three rows, then back to 1.5.
  agent.SetVirtualObstacle({{{1, 0}, 10}});
  std::string way;
  while (const auto next = agent.GetNextPositionPlusRound()) way += ToText(next->x) + " ";
  EXPECT_EQ(way, "2.5 2.5 2.5 1.5 ");
  agent.RefreshWithResetBornIndex({0, 1}, {9, 9});
  EXPECT_FALSE(agent.GetNextPositionPlusRound());
}

TEST(VirtualObstacles, AreAsManyAsTheLevelWants) {
  MapStage stage({"."});
  std::vector<Int2> candidates{{0, 0}, {0, 1}, {0, 2}, {0, 3}};
  auto& bus = EventManager::Instance();
  bus.RemoveEvent(TerrainEvent_::GetAttribute);
  bus.AddEventListener(TerrainEvent_::GetAttribute,
                       [&](int) { return std::any(static_cast<const std::vector<Int2>*>(&candidates)); });
  // The listeners refer to these variables, so later changes reach them without subscribing again.
  int least = 2;
  bus.AddEventListener(LevelLogicEvent_::GetValue_int, [&](int) { return least; });
  std::set<size_t> counts;
  for (int i = 0; i < 50; ++i) counts.insert(GetRandomVirtualObstacles().size());
  EXPECT_EQ(counts, (std::set<size_t>{2, 3, 4}));
  least = 4;
  EXPECT_EQ(GetRandomVirtualObstacles().size(), 4u);
  candidates.clear();
  EXPECT_TRUE(GetRandomVirtualObstacles().empty());
}
