/*
 * Fills one cell of the enemy list and, when a met enemy is selected for the first time, records
 * it as viewed and pays coins. What the cell shows depends on the saved data for the id kept by
 * SetData, so SetData has to run before SetSelected.
 */
#include "ui/screens/manuals/EnemyAvatarItem.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/ROIGlobalConfig.h"
#include "savedata/GameDataTool.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/screens/manuals/ManualReward.h"

namespace game {

REGISTER_CLASS(EnemyAvatarItem)

bool EnemyAvatarItem::isCollect() const { return GameDataTool::IsMetEnemy(m_enemyID); }
bool EnemyAvatarItem::isNew() const { return isCollect() && !GameDataTool::IsViewedEnemy(m_enemyID); }

void EnemyAvatarItem::SetData(const EnemyIntroduction& enemy) {
  // Stored first, since isCollect and isNew look up this id in the lines below.
  m_enemyID = enemy.ID;
  m_portrait->SetSprite(UISpriteResources::LoadSprite("EnemyAvatar_Half", enemy.HalfAvatar));
  m_portrait->SetColor(isCollect() ? Color{1, 1, 1, 1} : HideColor);
  m_newFlag->SetActive(isNew());
  m_open->Owner().SetActive(isCollect());
  const EnemyInfo* info = CfgManager::GetTable<EnemyInfoTable>().GetRecord(enemy.ID);
  if (isCollect() && info)
    SetTextAndFont(*m_name, info->Name);
  else
    m_name->SetText("???");
}

void EnemyAvatarItem::SetSelected(bool active) {
  m_selectFlag->SetActive(active);
  m_background->SetColor(active ? SelectedColor : Color{1, 1, 1, 1});
  // Asked before the enemy is recorded as viewed. From then on isNew is false, so selecting the
  // same cell again pays nothing.
  if (!active || !isNew()) return;
  m_newFlag->SetActive(false);
  GameDataTool::AddHasViewedEnemy(m_enemyID);
  ManualReward::Pay(m_gift->GetTransform().Position(), ROIGlobalConfig::Get().enemyManualCoinReward);
}

}  // namespace game
