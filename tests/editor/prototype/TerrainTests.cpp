/*
 * Checks the map of the prototype editor, both while it is built and while it is played. Tiles go
 * into a Terrain, which MapData records; the record then fills another Terrain or, together with a
 * RoundData, starts a level through LevelManager_. The stage has to come first in each test,
 * because it sets up the tile catalogue on which the terrain draws. The later tests run simulated
 * time and watch the units that EnemyGenerator lists.
 */
#include "config/CfgManager.h"
#include "core/EventIds.h"
#include "editor/prototype/model/MapData.h"
#include "editor/prototype/model/RoundData.h"
#include "editor/prototype/testplay/TerrainManager_.h"
#include "editor/prototype/testplay/TestLevelLogic.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "savedata/GameDataTool.h"
#include "tests/editor/prototype/PrototypeStage.h"

namespace game::prototype {

namespace {

// Gives the tiles that are put on later some ground to stand on; a wall on an empty cell is
// refused.
void Pave(Terrain& map) {
  for (const Int2 cell : map.Grids.Cells()) map.AddTileToMap(kRoad, cell, 0, true);
}

}  // namespace

TEST(PrototypeTerrain, IsCentredOnTheOrigin) {
  PrototypeStage stage;
  // Three rows by four columns. Columns run along x and rows against z, so cell (0, 0) lies at x =
  // -(4 - 1) / 2 = -1.5 and z = (3 - 1) / 2 = 1.
  const Terrain map(3, 4);
  EXPECT_EQ(map.GridIndex2Position({0, 0}), Vec3(-1.5f, 0, 1));
  // With the flag an index beyond the edge is clamped, here to the last cell (2, 3); without it
  // the position is invalid.
  EXPECT_EQ(map.GridIndex2Position({9, 9}, true), Vec3(1.5f, 0, -1));
  EXPECT_FALSE(Vector3Ext::IsValid(map.GridIndex2Position({3, 0})));
  EXPECT_EQ(map.Position2GridIndex({0.2f, 5, -0.2f}), (Int2{1, 2}));
  // The map reaches from -2 to 2 in x, so -2.1 is just outside.
  EXPECT_EQ(map.Position2GridIndex({-2.1f, 0, 0}), Vector2IntExt::Null);
  EXPECT_EQ(map.Position2GridIndex({10, 0, 0}, true), (Int2{1, 3}));
}

TEST(PrototypeTerrain, StacksTilesByTheirLayers) {
  PrototypeStage stage;
  // Each case lists the tiles in the order they are laid, then the text of what stays and the
  // weight of the cell. Order matters: a moving wall on bare road keeps out the wall and the track
  // that follow, while a track laid first still accepts a moving wall. The last case has no room
  // for a long fence in a single cell and no tile 99.
  const std::tuple<std::vector<int>, std::string, float> cases[] = {
      {{kWall}, "0", kImpassable},
      {{kRoad, kRoad, kWater}, "1", 1},
      {{kWater, kWall}, "2", kImpassable},
      {{kRoad, kMovingWall, kWall, kTrack}, "1|256", kImpassable},
      {{kRoad, kTrack, kMovingWall}, "1|1280|65536", kImpassable},
      {{kRoad, kLongFence, 99}, "1", 1},
  };
  for (const auto& [ids, text, weight] : cases) {
    Terrain map(1, 1);
    for (const int id : ids) map.AddTileToMap(id, {0, 0}, 0, true);
    EXPECT_EQ(map.ToString(), text + "\t\n");
    EXPECT_EQ((map.Grids[{0, 0}].MaxWeight()), weight) << text;
    // A refused tile must not leave its object behind under the root.
    EXPECT_EQ(map.MapRoot->GetTransform().ChildCount(), map.GetTiles().size()) << text;
  }
}

TEST(PrototypeTerrain, TurnsAFootprintAndRemembersTheTurn) {
  PrototypeStage stage;
  Terrain map(3, 3);
  Pave(map);
  ASSERT_TRUE(map.AddTileToMap(kLongFence, {1, 1}, 0, true));
  Tile_& fence = *map.GetTiles().back();
  // The second cell of the fence for each quarter turn about the pivot (1, 1): right, up, left,
  // down.
  const Int2 others[] = {{1, 2}, {0, 1}, {1, 0}, {2, 1}};
  for (int turn = 0; turn < 4; ++turn) {
    ASSERT_TRUE(map.MoveAndRotateTile(fence, Int2{1, 1}, turn, true));
    for (const Int2 cell : map.Grids.Cells())
      EXPECT_EQ(map.Grids[cell].GetUpperTile() == &fence, (cell == Int2{1, 1} || cell == others[turn]))
          << turn;
  }

  const std::string before = map.ToString();
  // From (0, 0) this turn would need the cell (-1, 0). The move fails as a whole, and the fence
  // stays where it was.
  EXPECT_FALSE(map.MoveAndRotateTile(fence, Int2{0, 0}, 1, true));
  EXPECT_FALSE(map.ClearTileFromMap(*map.GetTiles()[4])) << "the road below it";
  EXPECT_EQ(map.ToString(), before);

  MapData data;
  data.UpdateData(map);
  Terrain played(data.width, data.length);
  EXPECT_EQ(played.Init(data, false), 0);
  // Filling the same terrain again must start afresh and not stack a second set of tiles on the
  // first.
  EXPECT_EQ(played.Init(data, false), 0);
  EXPECT_EQ(played.ToString(), before);
  data.tileInfos[0].id = kWater;
  EXPECT_EQ(played.Init(data, false), -1);
}

TEST(PrototypeTestPlay, WallsTheMapIn) {
  PrototypeStage stage;
  MapData data;
  // Width counts along z and length along x. With walls 3 thick, the first one is centred at 10 /
  // 2 + 3 / 2 = 6.5 and the last at -(7 / 2 + 3 / 2) = -5. A height of 8 around 3.5 reaches from
  // -0.5 to 7.5.
  data.width = 10, data.length = 7;
  auto& test = TerrainManager_::Instance();
  test.Init(data);
  EXPECT_EQ(test.Boundaries[0]->GetTransform().Position(), Vec3(0, 3.5f, 6.5f));
  EXPECT_EQ(test.Boundaries[0]->GetTransform().LocalScale(), Vec3(7, 8, 3));
  EXPECT_EQ(test.Boundaries[3]->GetTransform().Position(), Vec3(-5, 3.5f, 0));
  EXPECT_EQ(test.Boundaries[3]->GetTransform().LocalScale(), Vec3(3, 8, 10));
  test.Destroy();
  EXPECT_FALSE(test.Boundaries[0]->IsActive());
}

TEST(PrototypeTestPlay, ARoundEndsWhenItsLastThiefHasLeft) {
  PrototypeStage stage;
  // Forty cells are far too long to cross in these few seconds, so "left" means left the start
  // tile, and the number of units can only grow.
  Terrain map(1, 40);
  Pave(map);
  map.AddTileToMap(kStart, {0, 0}, 0, true);
  map.AddTileToMap(kStart, {0, 1}, 0, true);
  MapData mapData;
  mapData.UpdateData(map);
  // The level builds its own map from the record, so the drawn one goes first.
  map.Destroy();

  Rounds rounds;
  rounds.RoundInfos.resize(2);
  for (Rounds::RoundInfo& round : rounds.RoundInfos) {
    round.Interval = 1;
    round.IncreaseBuffs();
    round.AddBuff(0, "Health", 10);
    round.AddGeneratortInfo({0, 0});
    *round.GetGeneratorInfo({0, 0}) = {.EnemyGenQueue = {{1, 2}}, .Target = {0, 39}, .GenSpeed = 1};
    round.AddGeneratortInfo({0, 1});
    round.GetGeneratorInfo({0, 1})->AddEnemy(1);  // without a goal it stays at home
  }
  RoundData roundData;
  roundData.UpdateData(rounds);

  auto& levels = LevelManager_::Instance();
  levels.StartLevel(900, mapData, roundData);
  stage.Run(0.5);
  // Sampled at 0.5 s, 1.5 s and so on. The interval of 1 s passes, two thieves come a second
  // apart, and after the last one the next round waits its own interval: hence 2 twice before 3
  // and 4.
  for (const size_t thieves : {0, 1, 2, 2, 3, 4}) {
    EXPECT_EQ(EnemyGenerator::Instance().EnemyList().size(), thieves) << Time::Now();
    stage.Run(1);
  }
  // Each round has a single set, so the random choice is certain, and the buffs of both rounds add
  // up: 10 + 10.
  EXPECT_EQ(levels.CurrLeveLogic->EnemyBuffs["Health"], 20);
  levels.StopLevel();
  EXPECT_TRUE(EnemyGenerator::Instance().EnemyList().empty());
}

// The catalogue offers them all, though there is no player and no level with a boss.
TEST(PrototypeTestPlay, BossesWalkAndSoldiersStand) {
  PrototypeStage stage;
  // Drops the player whom the stage has just loaded.
  GameDataTool::ClearAccountData();
  Terrain map(2, 4);
  Pave(map);
  map.AddTileToMap(kStart, {0, 0}, 0, true);
  MapData mapData;
  mapData.UpdateData(map);
  map.Destroy();

  for (const int id : {40, 41, 54, 52, 53}) {
    const EnemyInfo& row = *CfgManager::GetTable<EnemyInfoTable>().GetRecord(id);
    Rounds rounds;
    Rounds::RoundInfo& round = rounds.RoundInfos.emplace_back();
    round.AddGeneratortInfo({0, 0});
    *round.GetGeneratorInfo({0, 0}) = {.EnemyGenQueue = {{row.ID, 1}}, .Target = {0, 3}};
    RoundData roundData;
    roundData.UpdateData(rounds);

    int arrivals = 0;
    EventManager::Instance().AddEventListener(EnemyEvent::EnterTarget, [&](int) { ++arrivals; });
    LevelManager_::Instance().StartLevel(900, mapData, roundData);
    stage.Run(0.5);
    EXPECT_FALSE(EnemyGenerator::Instance().EnemyList().empty()) << row.ID;
    // Units of the enemy camp get up to 30 seconds to arrive; the others are not waited for, as
    // they are to stay.
    for (int second = 0; row.IsEnemyCamp && arrivals == 0 && second < 30; ++second) stage.Run(1);
    EXPECT_EQ(arrivals, row.IsEnemyCamp ? 1 : 0) << row.ID;
    LevelManager_::Instance().StopLevel();
    // The listener refers to this turn's counter, which ends with the turn, so it must be gone
    // before the next one.
    EventManager::Instance().RemoveEvent(EnemyEvent::EnterTarget);
  }
}

}  // namespace game::prototype
