/*
 * Reads a map from its text form and searches it, and the config tables, for what would keep a
 * level from being played. FindObstacle reports just the first problem, with the final ones tested
 * before those that merely leave the level incomplete. HasEnds and the public HasWay use the same
 * helpers on text that the caller passes in.
 */
#include "editor/terrain/LevelCheck.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "config/TileTables.h"
#include "config/WaveTables.h"
#include "engine/assets/Asset.h"
#include "engine/assets/Assets.h"
#include "levelmap/files/TerrainText.h"
#include "ui/binding/I18NVM.h"

namespace game::LevelCheck {

namespace {

using Map = Grid<TerrainText::Cell>;

// Moving walls go out of the way.
bool IsOpen(const TerrainText::Cell& cell) {
  // A single tile with a negative weight closes the cell, unless it is a moving wall. A cell
  // without tiles is open if it isn't a hole.
  return !cell.isHole && std::ranges::all_of(cell.tiles, [](const TerrainText::TileToken& tile) {
    return tile.kind.mode == TileMode::MoveWall || tile.info->ObstacleWeight >= 0;
  });
}

template <class Item>
bool Has(const Map& map) {
  for (const Int2 cell : map.Cells())
    for (const auto& item : map[cell].items)
      if (dynamic_cast<const Item*>(item.get())) return true;
  return false;
}

// Floods outward from the start over open cells in four directions. A closed start or goal gives
// false; an open start that is also the goal gives true.
bool HasWay(const Map& map, Int2 from, Int2 goal) {
  std::set<Int2> reached;
  std::vector<Int2> next{from};
  while (!next.empty()) {
    const Int2 cell = next.back();
    next.pop_back();
    // Contains has to come first, as neighbours may lie off the map. The failed insert of a known
    // cell is what ends the search.
    if (!map.Contains(cell) || !IsOpen(map[cell]) || !reached.insert(cell).second) continue;
    for (const Int2 step : {Int2{1, 0}, Int2{-1, 0}, Int2{0, 1}, Int2{0, -1}}) next.push_back(cell + step);
  }
  return reached.contains(goal);
}

// The table, with the row.
std::string FindMissingRow(int id, LevelMode mode) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(id);
  if (!level) return "LevelInfo";
  const LevelPassSetting* rules = LevelInfoTableExtension::GetPassSetting(*level);
  if (!rules) return Format("LevelPassSetting ({0})", level->PassSetting);
  const auto index = static_cast<size_t>(mode);
  // A mode without an entry counts as 0 rounds, yet the loop still asks for round 1. With 3 rounds
  // it asks for 1, 2 and 3.
  const int rounds = index < level->TotalRound.size() ? level->TotalRound[index] : 0;
  for (int round = 1; round <= std::max(rounds, 1); ++round) {
    const bool exists =
        rules->IsRandomEnemyGenerate
            ? CfgManager::GetTable<EnemyGeneratorInfoRandomTable>().GetRecord(id, round, mode) != nullptr
            : CfgManager::GetTable<EnemyGeneratorInfoTable>().GetRecord(id, round, mode) != nullptr;
    if (!exists)
      return Format("EnemyGeneratorInfo{0} ({1}, {2})", rules->IsRandomEnemyGenerate ? "Random" : "", round,
                    mode);
  }
  return "";
}

}  // namespace

Obstacle FindObstacle(int level, LevelMode mode) {
  const std::string address = Format("TerrainData/Level{0}.csv", level);
  const auto file = Assets::Exists(address) ? Assets::Load<TextAsset>(address) : nullptr;
  const Map map = file ? TerrainText::Read(file->text, TerrainText::Form::LevelFile, address) : Map();
  // A missing file has become an empty map, which has no cell (0, 0) either.
  if (!map.Contains({0, 0})) return {I18NVM::TextOf("Editor_NoMap", level), true};
  if (const std::string row = FindMissingRow(level, mode); !row.empty())
    return {I18NVM::TextOf("Editor_NoRow", level, row), true};
  if (!Has<TerminalItemData>(map)) return {I18NVM::TextOf("Editor_NoCandy", level)};
  for (const auto& [from, goal] : EnemyGeneratorTableExtension::GetWays(level))
    if (!HasWay(map, from, goal)) return {I18NVM::TextOf("Editor_NoWay", from.x, from.y, goal.x, goal.y)};
  return {};
}

bool HasEnds(const std::string& challenge) {
  const Map map = TerrainText::Read(challenge, TerrainText::Form::Compact);
  return Has<SpawnItemData>(map) && Has<TerminalItemData>(map);
}

bool HasWay(const std::string& map, Int2 from, Int2 goal) {
  return HasWay(TerrainText::Read(map, TerrainText::Form::LevelFile), from, goal);
}

}  // namespace game::LevelCheck
