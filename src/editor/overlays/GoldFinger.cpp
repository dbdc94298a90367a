#include "editor/overlays/GoldFinger.h"

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "config/TrapTables.h"
#include "savedata/GameDataTool.h"

namespace game {

void GoldFinger::Unlock() {
  // By the table, since the levels' ids have gaps.
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>()) {
    if (!level.IsMaster || level.ID > GlobalSetting::Get().LastLevelID) continue;
    GameDataTool::UnlockLevel(level.ID);
    GameDataTool::UnlockMode(level.ID, LevelMode::Hard);
    // These two count only where that mode is open.
    GameDataTool::SetLevelScore(level.ID, LevelMode::Normal, 0, 1, false);
    GameDataTool::AddLevelPlayedTimes(level.ID, LevelMode::Normal, true);
  }
  for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>())
    if (trap.ID < 100 && trap.IsRelease) GameDataTool::AddNewTrap(trap.ID);
}

}  // namespace game
