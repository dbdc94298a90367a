/*
 * Answers from the two wave tables where a level's enemies appear and where they walk. For the
 * first point, the level's pass rules choose one table, of which round 1 in the given mode counts.
 * The ways come from both tables, over all rounds and modes, and the set drops duplicates.
 */
#include "config/WaveTables.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/LevelTables.h"

namespace game {

std::optional<Int2> EnemyGeneratorTableExtension::GetFirstBornPoint(int levelID, LevelMode mode) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  const LevelPassSetting* rules = level ? LevelInfoTableExtension::GetPassSetting(*level) : nullptr;
  if (rules && rules->IsRandomEnemyGenerate) {
    const auto* round = CfgManager::GetTable<EnemyGeneratorInfoRandomTable>().GetRecord(levelID, 1, mode);
    if (round && !round->BornPoint.empty()) return round->BornPoint[0];
    return std::nullopt;
  }
  const auto* round = CfgManager::GetTable<EnemyGeneratorInfoTable>().GetRecord(levelID, 1, mode);
  // Cells are grouped here, so an empty first group gives none even if a later group has cells.
  if (round && !round->BornPoint.empty() && !round->BornPoint[0].empty()) return round->BornPoint[0][0];
  return std::nullopt;
}

std::set<std::pair<Int2, Int2>> EnemyGeneratorTableExtension::GetWays(int levelID) {
  std::set<std::pair<Int2, Int2>> ways;
  const auto add = [&](Int2 from, Int2 goal) {
    if (goal.x != -1) return void(ways.emplace(from, goal));
    // A goal of (-1, 7) stands for route 7: each stop makes a way from the born cell itself, not
    // from the stop before. An unknown route adds nothing.
    const auto* route = CfgManager::GetTable<PathFindingTargetConfigTable>().GetRecord(goal.y);
    for (const Int2 stop : route ? route->TargetSet : std::vector<Int2>()) ways.emplace(from, stop);
  };
  for (const auto& wave : CfgManager::GetTable<EnemyGeneratorInfoTable>())
    for (size_t group = 0; wave.ID == levelID && group < wave.BornPoint.size(); ++group)
      for (const Int2 born : wave.BornPoint[group])
        if (group < wave.TargetPoint.size()) add(born, wave.TargetPoint[group]);
  for (const auto& wave : CfgManager::GetTable<EnemyGeneratorInfoRandomTable>())
    for (size_t i = 0; wave.ID == levelID && i < std::min(wave.BornPoint.size(), wave.TargetPoint.size());
         ++i)
      add(wave.BornPoint[i], wave.TargetPoint[i]);
  return ways;
}

}  // namespace game
