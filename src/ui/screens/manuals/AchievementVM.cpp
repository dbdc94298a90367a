/*
 * Fills the bindable properties of one achievement from its config row and the player's saved
 * data. An unlocked one gets its icon, a locked one its progress.
 */
#include "ui/screens/manuals/AchievementVM.h"

#include "config/CfgManager.h"
#include "config/RewardTables.h"
#include "savedata/AchievementTypes.h"
#include "savedata/GameDataTool.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(AchievementVM)

void AchievementVM::SetID(int id) {
  const AchievementConfig* row = CfgManager::GetTable<AchievementConfigTable>().GetRecord(id);
  // An unknown id leaves the properties as they were.
  if (!row) return;
  IsUnlocked = GameDataTool::IsUnlockedAchievement(static_cast<AchievementType>(id));
  Name = I18NVM::GetPlainText(row->NameKey);
  Description = I18NVM::GetPlainText(row->Description);
  IsStatType = row->StatCondition != 0;
  if (IsUnlocked.Value()) {
    Icon = UISpriteResources::LoadSprite("AchievementIcon", row->Icon);
    return;
  }
  const int counted =
      GameDataTool::GetAchievementStatValue(static_cast<AchievementStatType>(row->StatCondition));
  // Counts from StatValue.x up to StatValue.y: with 10 and 50, a count of 25 reads "15/40", and
  // one below 10 reads "0/40".
  Progress = Format("{0}/{1}", std::max(counted - row->StatValue.x, 0), row->StatValue.y - row->StatValue.x);
}

}  // namespace game
