#include "config/WaveTables.h"

#include "config/CfgManager.h"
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
  if (round && !round->BornPoint.empty() && !round->BornPoint[0].empty()) return round->BornPoint[0][0];
  return std::nullopt;
}

}  // namespace game
