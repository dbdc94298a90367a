/*
 * Turns rows of letters into a map file for a level number of its own, then lets the real terrain
 * and path graph load it. Each Build clears the last map first, so a stage can be rebuilt within a
 * test.
 */
#include "tests/levelmap/MapStage.h"

#include "core/EventIds.h"
#include "engine/assets/Assets.h"
#include "level/LevelManager.h"
#include "levelmap/paths/PathfindingAgent.h"
#include "levelmap/paths/PathfindingGraphManager.h"
#include "savedata/GameDataTool.h"
#include "tests/data/GameTables.h"

namespace game {

// Cells are joined by commas and each row ends with a newline: ".#" becomes "3_0_0,3_0_0 0_0_0".
// The given legend goes before the usual one, letter by letter. A letter that neither knows makes
// at() throw.
std::string MapText(const std::vector<std::string>& rows, const MapLegend& legend) {
  static const MapLegend kUsual{
      {'.', "3_0_0"},
      {',', "3_2_0"},
      {'#', "3_0_0 0_0_0"},
      {'X', "3_0_0 1_0_0"},
      {'~', "2_0_0"},
      {' ', ""},
      {'I', "3_0_0 1_3_0"},
      {'T', "3_0_0 1_2_0"},
      {'S', "3_0_0 Item_SpawnItemData_(Angle:1)"},
      {'C', "3_0_0 Item_TerminalItemData_(Angle:3)"},
      {'B', "3_0_0 5_2_0_(SpeedRate:1.2)"},
      {'D', "3_5_0"},
      {'^', "3_4_0"},
      {'>', "3_4_90"},
      {'v', "3_4_180"},
      {'<', "3_4_270"},
      {'M', "3_4_90 4_1_90"},
      {'?', "3_0_0 5_1_0"},
      {'P', "3_0_0 1_1_270_(LocalID:1&LinkID:2)"},
      {'Q', "3_0_0 1_1_90_(LocalID:2)"},
  };
  std::string text;
  for (const std::string& row : rows)
    for (size_t column = 0; column < row.size(); ++column) {
      text += (legend.contains(row[column]) ? legend : kUsual).at(row[column]);
      text += column + 1 < row.size() ? "," : "\n";
    }
  return text;
}

MapStage::MapStage(const std::vector<std::string>& rows, const MapLegend& legend) {
  UseGameTables();
  // Subscribed here and not in Build, or a rebuilt map would report each change to the graph
  // twice.
  EventManager_::Instance().AddEventListener<TerrainEvent::TerrainGraphChanged>(
      {&PathfindingGraphManager::Instance(), &PathfindingGraphManager::OnGraphNodeChanged});
  Build(rows, legend);
}

void MapStage::Build(const std::vector<std::string>& rows, const MapLegend& legend) {
  PathfindingAgentCreator::Instance().Clear();
  Terrain().Clear();
  // The file must be written before Init reads it, and the path graph is made from the tiles that
  // Init leaves.
  Assets::Write(Format("TerrainData/Level{0}.csv", kLevel), MapText(rows, legend));
  Terrain().Init(kLevel);
  Logged("EnemyGenerateContainer is null");
  PathfindingGraphManager::Instance().InitGraph(kLevel, Terrain().GetPathfindingGraph(), true);
  Terrain().InitSceneItem(false);
}

void MapStage::LoadNewPlayer(TestHost& host) {
  GameDataTool::Init();
  host.Await(GameDataTool::InitAccountData());
  host.TakeLog();  // there are no saves yet
}

void MapStage::StartMovingWalls() {
  LevelManager::Instance().IsInGame = true;
  EventManager::Instance().AddEventListener(LevelLogicEvent_::GetValue_bool, [](int) { return true; });
}

}  // namespace game
