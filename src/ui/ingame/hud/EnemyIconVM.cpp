/*
 * Looks up one enemy in the configuration and copies its picture, type and text keys into the view
 * model.
 */
#include "ui/ingame/hud/EnemyIconVM.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "ui/UISpriteResources.h"

namespace game {

REGISTER_CLASS(EnemyIconVM)

void EnemyIconVM::UpdateIcon(int enemyID) {
  const EnemyInfo* enemy = CfgManager::GetTable<EnemyInfoTable>().GetRecord(enemyID);
  if (!enemy) return Log::Error("[{0}] Enemy id {1} is not exist", Class().shortName, enemyID);
  EnemyType = enemy->Type;
  // The icon entry needs two parts, both of which go to LoadSprite.
  Icon = UISpriteResources::LoadSprite(enemy->Icon.at(0), enemy->Icon.at(1));
  NameID = enemy->Name;
  DescriptionID = enemy->Description;
}

}  // namespace game
