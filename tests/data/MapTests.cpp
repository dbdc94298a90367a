// The levels' maps against the tables that point at their cells.
#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/LevelTables.h"
#include "config/TileTables.h"
#include "config/TrapTables.h"
#include "config/WaveTables.h"
#include "core/LevelRegistry.h"
#include "enemies/skills/SkillConfigManager.h"
#include "enemies/spawning/HelperBornPoint.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Scene.h"
#include "engine/base/Files.h"
#include "engine/base/Yaml.h"
#include "levelmap/files/SecenTileInfoRegistry.h"
#include "levelmap/files/TerrainText.h"
#include "levelmap/files/TileLoader.h"
#include "levelmap/paths/PathfindingAgent.h"
#include "levelmap/paths/PathfindingGraphManager.h"
#include "tests/data/GameTables.h"
#include "tests/levelmap/MapStage.h"

using namespace game;

namespace {

constexpr int kSandbox = 1;  // has no map of its own
// The tests that walk the maps or look for room in them leave out the ids from here on.
constexpr int kFirstChallenge = 30000;

// Those of the ids that the table has: GameTables.NameOnlyWhatExists tells of the others.
template <class TTable>
std::vector<const typename TTable::Record*> Existing(const std::set<int>& ids) {
  // The ids come in a set, so the rows are in ascending order of id and none is there twice.
  std::vector<const typename TTable::Record*> rows;
  for (const int id : ids)
    if (const auto* row = CfgManager::GetTable<TTable>().GetRecord(id)) rows.push_back(row);
  return rows;
}

// The ids go through a set on the way, so a boss configuration that is listed twice gives one row.
std::vector<const BossCommonConfig*> BossesOf(const LevelInfo& level) {
  return Existing<BossCommonConfigTable>({level.BossConfigID.begin(), level.BossConfigID.end()});
}

// From where to where anybody walks in the level, and how wide a road it takes.
std::set<std::tuple<Int2, Int2, int>> WaysOfLevel(const LevelInfo& level) {
  // A set, because many waves share a way and it need be walked just once for each width.
  std::set<std::tuple<Int2, Int2, int>> ways;
  // The widest Grid in the whole enemy table, not just among those who come in this level, with
  // kinds of Type 3 left out. Grids 1, 2 and 3, where the 3 belongs to Type 3, give 2. It applies
  // to the ways of the waves; a boss has its own.
  int width = 1;
  for (const EnemyInfo& kind : CfgManager::GetTable<EnemyInfoTable>())
    if (kind.Type != 3) width = std::max(width, kind.Grid);
  for (const auto& [from, goal] : EnemyGeneratorTableExtension::GetWays(level.ID))
    ways.emplace(from, goal, width);
  for (const BossCommonConfig* boss : BossesOf(level))
    for (const EnemyInfo* kind : Existing<EnemyInfoTable>({boss->BossID})) {
      // A boss has to reach its target from where it is born and also from each point it may jump
      // to, on a road as wide as its own Grid. A BossID without a row adds no way.
      ways.emplace(boss->BornPoint, boss->TargetPoint, kind->Grid);
      for (const Int2 landing : boss->JumpPoints) ways.emplace(landing, boss->TargetPoint, kind->Grid);
    }
  return ways;
}

bool CanWalk(const TerrainManager& map, Int2 from, Int2 goal, int width) {
  // A start outside the map or off the road fails before an agent is made.
  if (!map.GetTile(from) || !map.GetTile(from)->IsRoad()) return false;
  PathfindingAgent agent(from, goal, width);
  // Asks the agent for one position after another until the goal comes up. The limit ends a walk
  // that stands still or goes in circles; a goal that takes more than 200 positions counts as out
  // of reach.
  for (int step = 0; step < 200; ++step)
    if (agent.GetNextPosition() == agent.GetGoalPosition()) return true;
  return false;
}

// That its configuration names.
std::vector<Int2> CellsOfSkill(int skill) {
  // Reads the file as plain YAML rather than through the skill's own class, so one function serves
  // skills with different fields. A file that can't be read is taken as empty text.
  const std::string file = "data/" + SkillConfigManager::AddressOf(skill) + ".yaml";
  const Yaml config = Yaml::Parse(ReadFile(file).value_or(""), file);
  YamlReader reader(file);
  std::vector<Int2> cells;
  // Cells can stand in two forms: here as sets with a List each, below as entries with one Point
  // each. Two sets of 2 and 3 cells give 5 in the result; a skill with neither form gives none.
  if (const Yaml* sets = config.Find("FallPointsSet"))
    for (const Yaml& set : sets->items) {
      std::vector<Int2> fall;
      reader.Read(*set.Find("List"), fall);
      cells.insert(cells.end(), fall.begin(), fall.end());
    }
  if (const Yaml* points = config.Find("ReleaseSkillPoints"))
    for (const Yaml& point : points->items) reader.Read(*point.Find("Point"), cells.emplace_back());
  return cells;
}

// Of all who come in the level's waves, and of its boss.
std::set<int> SkillsInLevel(const LevelInfo& level) {
  // Goes in two steps, from the level to the kinds of enemies, then from the kinds to their
  // skills, so a kind that comes in many waves is looked up once.
  std::set<int> kinds, skills;
  // The level is compared in the inner loop's condition, so waves of other levels add nothing. Of
  // a group just x, the enemy's id, is taken: (12, 5) adds kind 12.
  for (const auto& wave : CfgManager::GetTable<EnemyGeneratorInfoTable>())
    for (size_t i = 0; wave.ID == level.ID && i < wave.EnemyNum.size(); ++i)
      for (const Int2 group : wave.EnemyNum[i]) kinds.insert(group.x);
  for (const BossCommonConfig* boss : BossesOf(level)) kinds.insert(boss->BossID);
  // SkillID is a list of lists; both levels are laid flat here, so a skill counts whichever of the
  // lists it stands in.
  for (const EnemyInfo* kind : Existing<EnemyInfoTable>(kinds))
    for (const auto& set : kind->SkillID) skills.insert(set.begin(), set.end());
  return skills;
}

}  // namespace

TEST(Maps, HaveARoadWhereSkillsNameTheirCells) {
  MapStage stage({"."});
  std::set<int> checked;
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>())
    for (const int skill : SkillsInLevel(level)) {
      const std::vector<Int2> cells = CellsOfSkill(skill);
      // Skipped before the map is loaded, since a skill without cells has nothing to compare with
      // it.
      if (cells.empty()) continue;
      checked.insert(skill);
      // Several skills of one level share its map, which is loaded again only when the level
      // changes.
      if (stage.Terrain().Level != level.ID) stage.Terrain().Init(level.ID);
      stage.Logged("EnemyGenerateContainer is null");
      for (const Int2 cell : cells) {
        const Tile* tile = stage.Terrain().GetTile(cell);
        EXPECT_TRUE(tile && tile->IsRoad())
            << Format("level {0}, skill {1}: ({2}, {3})", level.ID, skill, cell.x, cell.y);
      }
    }
  // Keeps the loops from passing with nothing checked. It also fails when another skill starts to
  // name cells, or one of these two stops, and then the set has to be changed here.
  EXPECT_EQ(checked, (std::set{24, 36}));
}

TEST(Maps, EverySpawnReachesItsGoal) {
  MapStage stage({"."});
  TerrainManager& map = stage.Terrain();
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>()) {
    if (level.ID == kSandbox || level.ID >= kFirstChallenge) continue;
    SCOPED_TRACE(level.ID);
    // The order matters: first the level's map, then the graph made from it, then the scene's
    // items, and the walks last.
    ASSERT_TRUE(map.Init(level.ID));
    stage.Logged("EnemyGenerateContainer is null");
    // CanWalk gives its agents no map, so the graph of this very level has to be in place before
    // they are asked for their way.
    PathfindingGraphManager::Instance().InitGraph(level.ID, map.GetPathfindingGraph(), true);
    map.InitSceneItem(true);
    EXPECT_EQ(map.GetTerminalIndexes().size(), 1u);

    const auto ways = WaysOfLevel(level);
    // Without this, a level with no ways at all would pass, as the loop below would have nothing
    // to walk.
    EXPECT_FALSE(ways.empty());
    for (const auto& [from, goal, width] : ways)
      EXPECT_TRUE(CanWalk(map, from, goal, width))
          << Format("({0}, {1}) to ({2}, {3})", from.x, from.y, goal.x, goal.y);
    // A level without a row has no preset traps to check. With one, each trap needs a whole road
    // tile under it; its X and Z are the cell's x and y.
    if (const auto* preset = CfgManager::GetTable<PresetTrapConfigTable>().GetRecord(level.ID))
      for (const TrapPlaceInfo& trap : preset->Traps) {
        const Tile* tile = map.GetTile({trap.PositionX, trap.PositionZ});
        EXPECT_TRUE(tile && tile->IsRoad() && !tile->IsBroken) << "preset trap " << trap.ID;
      }
  }
}

TEST(Maps, HaveRoomAboveTheirRoadsForTrapsInTheSky) {
  MapStage stage({"."});
  const TerrainManager& map = stage.Terrain();
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>()) {
    if (level.ID == kSandbox || level.ID >= kFirstChallenge) continue;
    ASSERT_TRUE(stage.Terrain().Init(level.ID));
    stage.Logged("EnemyGenerateContainer is null");
    for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>()) {
      // Contains rather than equality, so a trap that has Sky among other types is tested too.
      if (!EnumExt::Contains(trap.Type, TrapType::Sky)) continue;
      // The cells where a trap of this type and size fits. One road cell among them is enough; an
      // empty set fails, as any_of finds nothing in it.
      const std::set<Int2> room = map.FindRoom(trap.Type, trap.Occupancy);
      EXPECT_TRUE(std::ranges::any_of(room, [&](Int2 cell) { return map.GetTile(cell)->IsRoad(); }))
          << "trap " << trap.ID << " in level " << level.ID;
    }
  }
}

TEST(Maps, HaveTheCellsThatLessonsPointAt) {
  MapStage stage({"."});
  // Each level stands here once with all its cells, so that its map is loaded once.
  const std::pair<int, std::vector<Int2>> roads[] = {{104, {{11, 5}}},
                                                     {203, {{5, 6}}},
                                                     {107, {{6, 6}}},
                                                     {108, {{5, 6}}},
                                                     {20001, {{4, 4}, {4, 5}, {4, 6}, {4, 7}}},
                                                     {20002, {{4, 2}, {5, 2}, {6, 2}}}};
  // The tile belongs to the map that is loaded now. Asking for another level replaces that map, so
  // check a tile before the next call.
  const auto find = [&](int level, Int2 cell) -> const Tile* {
    if (stage.Terrain().Level != level) stage.Terrain().Init(level);
    stage.Logged("EnemyGenerateContainer is null");
    return stage.Terrain().GetTile(cell);
  };
  for (const auto& [level, cells] : roads)
    for (const Int2 cell : cells) {
      const Tile* road = find(level, cell);
      EXPECT_TRUE(road && road->IsRoad() && !road->IsBroken) << level;
    }
  const Tile* wall = find(201, {6, 1});
  EXPECT_TRUE(wall && !wall->IsHoldAllWall());
  wall = find(102, {3, 11});
  EXPECT_TRUE(wall && wall->IsReplaceWall());
}

TEST(Maps, EveryKindOfTileHasItsLooks) {
  TestHost host;
  UseGameTables();
  for (const TileInfo& info : CfgManager::GetTable<TileInfoTable>()) {
    // A name that can't be read as a kind skips the two checks inside, but not those on the scene
    // key below.
    if (const auto kind = TerrainText::ReadKindName(info.Name)) {
      EXPECT_TRUE(TileLoader::Instance().Find(kind->mode, kind->id)) << info.Name;
      EXPECT_TRUE(TileLoader::Instance().GetTileThumbnailDic().at(kind->mode).contains(kind->id))
          << info.Name;
    }
    if (info.SceneTileKey.empty()) continue;
    // A key must give a tile in each of the chapters 0 to 3, and after that in the dare look as
    // well.
    for (int chapter = 0; chapter <= 3; ++chapter)
      EXPECT_TRUE(SecenInfoConfig::GetTileReference(chapter, 0, info.SceneTileKey));
    EXPECT_TRUE(SecenInfoConfig::GetDareTileReference(info.SceneTileKey));
  }
}

TEST(Maps, EveryLevelHasItsScene) {
  TestHost host;
  UseGameTables();
  const auto registry = Assets::Load<LevelRegistry>("LevelRegistry");
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>()) {
    if (!level.IsMaster) continue;
    const std::string address = registry->GetLevel(level.ID);
    // Compares both ways: a scene of its own without the flag fails, and so does the flag on a
    // level that falls back to the default scene.
    EXPECT_EQ(address != LevelRegistry::DefaultLevelScene, level.hasSceneResources) << level.ID;
    const auto load = Scene::Load(address);
    // Asserted, because the checks below read the loaded scene. The host has to be run for the
    // load to finish.
    ASSERT_TRUE(host.RunUntil([&] { return load.IsDone(); }) && load.Result()) << address;
    for (const char* name : {"Main Camera", "Terrain", "Water", "Stage", "HelperBornPoint"})
      EXPECT_TRUE(load.Result()->Root().GetTransform().Find(name)) << address << " " << name;
    std::set<int> places, stages;
    for (const auto* point : load.Result()->Root().GetAllInChildren<HelperBornPoint>(true))
      places.insert(point->Index);
    // Follows NextStageID until an id has no row, and turns ids into stage numbers: 104 / 1000 + 1
    // is 1, 1104 / 1000 + 1 is 2. A level with these two stages needs born points with the indexes
    // 1 and 2, no more and no fewer.
    for (const LevelInfo* stage = &level; stage;
         stage = CfgManager::GetTable<LevelInfoTable>().GetRecord(stage->NextStageID))
      stages.insert(stage->ID / 1000 + 1);
    EXPECT_EQ(places, stages) << address << ": the eggs' places";
  }
}
