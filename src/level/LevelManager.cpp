#include "level/LevelManager.h"

#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"

namespace game {

namespace {
std::vector<int> MainLevels() {
  std::vector<int> ids;
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>())
    if (level.IsMaster) ids.push_back(level.ID);
  return ids;
}
}  // namespace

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

}  // namespace game
