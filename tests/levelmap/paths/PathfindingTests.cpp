/*
 * Checks path agents, the cost grids they share and the random obstacles, partly against a simple
 * search that serves as a model. PathfindingGraphManager holds the current map's graph,
 * PathfindingAgentCreator hands out agents for it, and an agent gives its way one place at a time
 * through GetNextPosition. Changes to the map reach an agent that follows them, while costs given
 * to RefreshPath are its own. The managers are shared instances, so a test sets up its map before
 * it asks for agents.
 */
#include <random>

#include "core/EventIds.h"
#include "core/events/PathfindingEvent.h"
#include "engine/base/Random.h"
#include "level/LevelManager.h"
#include "levelmap/paths/PathfindingAgent.h"
#include "levelmap/paths/PathfindingGraphManager.h"
#include "tests/levelmap/MapStage.h"

using namespace game;

namespace {

// Places are the cells' own numbers.
Graph NumberedGraph(Int2 size) {
  Graph graph(size);
  for (const Int2 cell : graph.weight.Cells())
    graph.position[cell] = {static_cast<float>(cell.x), static_cast<float>(cell.y), 0};
  return graph;
}
Int2 NumberedCell(Vec3 place) { return {RoundToInt(place.x), RoundToInt(place.y)}; }

// From each cell to the goal, found the plain way.
Grid<float> CheapestWays(const Grid<float>& weights, Int2 goal) {
  Grid<float> costs(weights.Size());
  for (const Int2 cell : costs.Cells()) costs[cell] = cell == goal ? 0 : kImpassable;
  // Repeats whole passes until one changes nothing; costs only fall, so this ends. A step costs
  // the weight of the cell entered plus 1, and the start's own weight doesn't count. kImpassable
  // has to outweigh any real sum for the comparison to hold.
  for (bool isChanged = true; std::exchange(isChanged, false);)
    for (const Int2 cell : costs.Cells())
      for (const Vec3 side : Tile::wallDiractions) {
        const Int2 next = cell + CellStep(side);
        if (!costs.Contains(next) || costs[next] + weights[next] + 1 >= costs[cell]) continue;
        costs[cell] = costs[next] + weights[next] + 1;
        isChanged = true;
      }
  return costs;
}

// The sides that it takes, by their first letters: up, right, down, left.
std::string WalkToGoal(PathfindingAgent& agent, Vec3 from) {
  std::string way;
  // The agent keeps its own place and from merely mirrors it, so from has to begin where the agent
  // does. '!' marks a missing way, and 50 letters are the limit for one that goes round in
  // circles.
  while (from != agent.GetGoalPosition() && way.size() < 50) {
    const auto next = agent.GetNextPosition();
    if (!next) return way + "!";
    way += "urdl"[Tile::GetWallDiractionIndex(*next - std::exchange(from, *next))];
  }
  return way;
}

}  // namespace

// graph is the model of what the agent should know. A turn may change the map, the agent's own
// costs or its place, and the next step is then checked against a fresh search. Any of several
// equally cheap steps passes.
TEST(PathfindingAgent, AlwaysTakesACheapestStepWhileTheMapChanges) {
  TestHost host;
  auto& graphs = PathfindingGraphManager::Instance();
  int steps = 0, arrivals = 0;
  for (unsigned seed = 0; seed < 300; ++seed) {
    std::mt19937 dice(seed);
    const auto below = [&](int count) { return static_cast<int>(dice() % static_cast<unsigned>(count)); };
    Graph graph = NumberedGraph({3 + below(9), 3 + below(11)});
    const auto anyCell = [&] { return Int2{below(graph.size.x), below(graph.size.y)}; };
    const auto anyWeight = [&] {
      // Half of the choices are free and a quarter are blocked. 2.5 and 6 add up exactly as
      // floats, which the comparison for equality below needs.
      return std::array{0.f, 0.f, 0.f, 0.f, 2.5f, 6.f, kImpassable, kImpassable}[dice() % 8];
    };
    for (const Int2 cell : graph.weight.Cells()) graph.weight[cell] = anyWeight();
    Int2 at = anyCell();
    const Int2 goal = anyCell(), other = anyCell();
    graph.weight[at] = graph.weight[goal] = 0;
    graphs.InitGraph(static_cast<int>(seed), graph, false);

    // Its plan comes from somebody who began elsewhere.
    auto& creator = PathfindingAgentCreator::Instance();
    creator.Init(static_cast<int>(seed));
    creator.GetPathfindingAgent(other, goal, 1);
    const auto agent = creator.GetPathfindingAgent(at, goal, 1);
    agent->FollowCostChanges();
    std::set<Int2> changedOnMap;
    for (int turn = 0; turn < 60 && at != goal; ++turn) {
      const ChangedNodeInfo change{anyCell(), anyWeight()};
      // The goal's weight is never changed. Otherwise 0 changes the map, 1 the agent alone, 2
      // moves it, and 3 to 7 leave things as they are.
      const int event = change.index == goal ? -1 : below(8);
      if (event == 0 || event == 1) agent->Refresh(at, goal);
      if (event == 0) {
        graphs.OnGraphNodeChanged({&change});
        changedOnMap.insert(change.index);
        graph.weight[change.index] = change.cost;
      } else if (event == 1) {
        agent->RefreshPath({&change, 1});
        // A change on the map outranks the agent's own cost for that cell, so the model takes the
        // own cost only where the map hasn't changed yet.
        if (!changedOnMap.contains(change.index)) graph.weight[change.index] = change.cost;
      } else if (event == 2) {
        agent->Refresh(at, goal);
        agent->Refresh(at = change.index, goal);  // thrown somewhere, perhaps onto a wall
      }

      const Grid<float> costs = CheapestWays(graph.weight, goal);
      const auto place = agent->GetNextPosition();
      ASSERT_EQ(place.has_value(), costs[at] != kImpassable) << "seed " << seed << " turn " << turn;
      if (!place) continue;
      const Int2 next = NumberedCell(*place);
      ASSERT_EQ(graph.weight[next] + 1 + costs[next], costs[at]) << "seed " << seed << " turn " << turn;
      ASSERT_TRUE(agent->IsOnTheWay(at, goal) && agent->IsOnTheWay(next, goal));
      at = next;
      ++steps;
    }
    arrivals += at == goal;
  }
  EXPECT_GT(steps, 2000);
  EXPECT_GT(arrivals, 200);
}

TEST(PathfindingAgent, ChoosesAmongEqualWaysByRunAndRound) {
  MapStage stage({".....", ".....", ".....", "....."});
  int round = 1;
  EventManager::Instance().AddEventListener(LevelLogicEvent_::GetValue_int, [&](int) { return round; });
  const auto way = [&] {
    return WalkToGoal(*PathfindingAgentCreator::Instance().GetPathfindingAgent({0, 0}, {3, 4}, 1),
                      stage.Place({0, 0}));
  };
  std::set<std::string> ofRounds, ofRuns;
  for (round = 1; round < 12; ++round) {
    EXPECT_EQ(way(), way());
    ofRounds.insert(way());
  }
  // base is the manager's own field, so each pass changes the seed while round stays at 12.
  for (int& base = LevelManager::Instance().PathFindingSeedBase; base < 12; ++base) ofRuns.insert(way());
  EXPECT_GT(ofRounds.size(), 1u);
  EXPECT_GT(ofRuns.size(), 1u);

  // What chance gives afterwards depends on the run's seed alone: not on the way's, and not on the clock.
  const auto afterwards = [&](uint64_t seed) {
    Random::Seed(seed);
    way();
    stage.Step();
    return Random::Value();
  };
  EXPECT_EQ(afterwards(1), afterwards(1));
  EXPECT_NE(afterwards(1), afterwards(2));
}

TEST(PathfindingAgent, OwnCostsOpenAndCloseWaysForItAlone) {
  MapStage stage({".....",  //
                  ".II..",  //
                  "#####"});
  const auto way = [&](std::vector<ChangedNodeInfo> own) {
    const auto agent = PathfindingAgentCreator::Instance().GetPathfindingTempAgent({1, 0}, {1, 3}, 1);
    agent->RefreshPath(own);
    return WalkToGoal(*agent, stage.Place({1, 0}));
  };
  EXPECT_EQ(way({{{1, 2}, 0}, {{1, 1}, 0}}), "rrr");
  EXPECT_EQ(way({{{1, 1}, 0}, {{1, 2}, 0}}), "rrr");
  EXPECT_EQ(way({{{0, 2}, kImpassable}, {{40, 40}, 1}}), "!");
  EXPECT_EQ(way({}), "urrrd");
}

TEST(PathfindingAgent, FollowsTheMapUntilItIsGone) {
  MapStage stage({"...",  //
                  ".I."});
  auto agent = PathfindingAgentCreator::Instance().GetPathfindingAgent({1, 0}, {1, 2}, 1);
  // The copy is taken before its original begins to follow changes, so it keeps the old way round
  // the obstacle.
  const auto deaf = agent->Clone();
  agent->FollowCostChanges();
  stage.At({1, 1}).SetAsRoad();
  EXPECT_EQ(WalkToGoal(*agent, stage.Place({1, 0})), "rr");
  EXPECT_EQ(WalkToGoal(*deaf, stage.Place({1, 0})), "urrd");
  EXPECT_TRUE(agent->GetNextPosition()) << "it is for the walker to stop at the goal";
  agent.reset();
  stage.At({0, 1}).SetAsWater();
  stage.At({1, 1}).SetAsWater();
  EXPECT_FALSE(PathfindingAgentCreator::Instance().GetPathfindingAgent({1, 0}, {1, 2}, 1)->GetNextPosition());
}

TEST(PathfindingAgent, WideOnesNeedWideWays) {
  MapStage stage({".....",  //
                  "..#..",  //
                  ".....",  //
                  "....."});
  PathfindingAgent agent({0, 0}, {0, 4}, 2);
  // Two wide, the agent is placed by the middle of its four cells: {1, 0, -1} is where the first
  // two rows and columns meet. The blocked cell sends it down to rows 2 and 3.
  EXPECT_EQ(WalkToGoal(agent, {1, 0, -1}), "ddrrruu");
  EXPECT_EQ(agent.GetGoalPosition(), Vec3(4, 0, -1));
  // The four places of width two that cover cell {2, 2}, each named by its upper left cell. {1, 2}
  // and {1, 1} also cover the blocked cell {1, 2} and drop out when the flag is true.
  EXPECT_EQ(agent.GetActualMapPos({2, 2}, false), (std::vector<Int2>{{2, 2}, {2, 1}, {1, 2}, {1, 1}}));
  EXPECT_EQ(agent.GetActualMapPos({2, 2}, true), (std::vector<Int2>{{2, 2}, {2, 1}}));
  EXPECT_FALSE(PathfindingAgent({0, 0}, {0, 4}, 5).GetNextPosition());

  // Who looks for the way anew in the middle of a corner stands on its innermost cell.
  stage.Build({"#..#",  //
               "#..#",  //
               "...#",  //
               "...#",  //
               "####"});
  PathfindingAgent inCorner({2, 0}, {0, 1}, 2);
  // Of the places that cover {3, 2} only the one at {2, 1} is free of walls, and its middle is {2,
  // 0, -3}.
  inCorner.Refresh({3, 2}, {0, 1});
  EXPECT_EQ(WalkToGoal(inCorner, {2, 0, -3}), "uu");
}

TEST(PathfindingGraph, CarriesChangesIntoWiderGridsAndForgetsThemAtARestart) {
  TestHost host;
  auto& graphs = PathfindingGraphManager::Instance();
  EXPECT_FALSE(graphs.GetCurrLevelGraphInfo(1));
  Graph graph = NumberedGraph({5, 6});
  graph.weight[{0, 1}] = 1.5f;
  graphs.InitGraph(7, graph, false);
  int announced = 0;
  EventManager_::Instance().AddEventListener<PathfindingEvent::NodeCostChanged>([&] { ++announced; });

  const auto two = graphs.GetCurrLevelGraphInfo(2);
  const ChangedNodeInfo changes[] = {{{3, 3}, kImpassable}, {{3, 3}, kImpassable}, {{9, 9}, 1}};
  for (const ChangedNodeInfo& change : changes) graphs.OnGraphNodeChanged({&change});
  EXPECT_EQ(announced, 1);
  EXPECT_EQ(two->GetCost({0, 0}), 1.5f);
  EXPECT_EQ(two->GetChangedNodeIndices(), (std::vector<Int2>{{3, 3}, {3, 2}, {2, 3}, {2, 2}}));
  // three is asked for after the change and has it all the same: its place {1, 1} covers rows and
  // columns 1 to 3. Five rows leave starts 0 to 2, so {3, 0} doesn't exist and costs -1.
  const auto three = graphs.GetCurrLevelGraphInfo(3);
  EXPECT_EQ(three->GetCost({1, 1}), kImpassable);
  EXPECT_EQ(three->GetPosition({0, 0}), Vec3(1, 1, 0));
  EXPECT_EQ(three->GetCost({3, 0}), -1);

  // The same number without the flag keeps the old graph, since {3, 3} would lie outside a
  // two-by-two one, and drops only its changes. With true, the new graph takes its place.
  graphs.InitGraph(7, NumberedGraph({2, 2}), false);
  EXPECT_EQ(graphs.GetCurrLevelGraphInfo(2)->GetCost({3, 3}), 0);
  Graph small({2, 2});
  small.weight[{0, 1}] = kImpassable;
  small.weight[{1, 0}] = 1.5f;
  graphs.InitGraph(7, small, true);
  EXPECT_EQ(graphs.GetCurrLevelGraphInfo(1)->GraphSize(), (Int2{2, 2}));
  EXPECT_EQ(small.ToString(), "0\t-1\t\n1.5\t0\t\n");
}

TEST(VirtualObstacles, AreAsManyAsTheLevelWants) {
  MapStage stage({"????"});
  int least = 2;
  EventManager::Instance().AddEventListener(LevelLogicEvent_::GetValue_int, [&](int) { return least; });
  std::set<size_t> counts;
  // Four cells may hold an obstacle and two is the least, so 50 rounds are to show each number
  // from 2 to 4. Asking twice for one round gives the same number.
  for (int round = 0; round < 50; ++round) {
    counts.insert(GetVirtualObstacles({0, 0}, round).size());
    EXPECT_EQ(GetVirtualObstacles({0, 0}, round).size(), GetVirtualObstacles({0, 0}, round).size());
  }
  EXPECT_EQ(counts, (std::set<size_t>{2, 3, 4}));
  least = 4;
  ASSERT_EQ(GetRandomVirtualObstacles().size(), 4u);
  EXPECT_EQ(GetRandomVirtualObstacles()[0].cost, 6);
  stage.Build({"...."});
  EXPECT_TRUE(GetRandomVirtualObstacles().empty());
}
