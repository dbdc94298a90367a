// What is known of all levels, whether one runs or not.
#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/FeatureTables.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "config/WaveTables.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"

namespace game {

namespace {
std::vector<int> MainLevels() {
  std::vector<int> ids;
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>())
    if (level.IsMaster) ids.push_back(level.ID);
  return ids;
}

bool IsRandom(const LevelInfo& level) {
  const LevelPassSetting* setting = LevelInfoTableExtension::GetPassSetting(level);
  return setting && setting->IsRandomEnemyGenerate;
}
}  // namespace

std::set<int> LevelManager::GetEnemyList(int levelID, LevelMode mode) {
  std::set<int> enemies;
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  const size_t modeIndex = static_cast<size_t>(mode);
  if (!level || modeIndex >= level->TotalRound.size()) return enemies;
  for (int round = 1; round <= level->TotalRound[modeIndex]; ++round) {
    if (IsRandom(*level)) {
      const auto* wave =
          CfgManager::GetTable<EnemyGeneratorInfoRandomTable>().GetRecord(levelID, round, mode);
      if (!wave) break;
      enemies.insert(wave->EnemyType.begin(), wave->EnemyType.end());
    } else {
      const auto* wave = CfgManager::GetTable<EnemyGeneratorInfoTable>().GetRecord(levelID, round, mode);
      if (!wave) break;
      for (const auto& queue : wave->EnemyNum)
        for (const Int2 group : queue) enemies.insert(group.x);
    }
  }
  return enemies;
}

int LevelManager::GetLevelBossID(int levelID, LevelMode mode) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  const BossCommonConfig* boss = level ? LevelLogic::BossOf(*level, mode) : nullptr;
  return boss ? boss->BossID : -1;
}

bool LevelManager::HasGeneratorInfo(int levelID, LevelMode mode) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  if (!level || !LevelInfoTableExtension::GetPassSetting(*level)) return false;
  return IsRandom(*level)
             ? CfgManager::GetTable<EnemyGeneratorInfoRandomTable>().GetRecord(levelID, 1, mode) != nullptr
             : CfgManager::GetTable<EnemyGeneratorInfoTable>().GetRecord(levelID, 1, mode) != nullptr;
}

std::vector<Int2> LevelManager::GetLevelIDRange() {
  const SeasonInfo* season =
      CfgManager::GetTable<SeasonInfoTable>().GetRecord(GlobalSetting::Get().CurrentSeason);
  return season ? season->LevelID : std::vector<Int2>();
}

int LevelManager::GetMainLevelCount() { return static_cast<int>(MainLevels().size()); }

int LevelManager::GetMainLevelTrueIdByIndex(int index) {
  const std::vector<int> ids = MainLevels();
  return index > 0 && index <= static_cast<int>(ids.size()) ? ids[static_cast<size_t>(index) - 1] : -1;
}

int LevelManager::LevelIDToMasterIndex(int levelID) {
  const std::vector<int> ids = MainLevels();
  const auto found = std::ranges::find(ids, levelID);
  return found == ids.end() ? -1 : static_cast<int>(found - ids.begin()) + 1;
}

}  // namespace game
