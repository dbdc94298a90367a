/*
 * Turns a prop's config, the save data and the level's usage counts into values that views can
 * bind to. UpdateInfo picks the prop, and for slots and limits it ends in UpdateProperties, which
 * rereads the counts.
 */
#include "ui/ingame/props/PropVM.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(PropVM)
REGISTER_CLASS(PropConfigVM)
REGISTER_CLASS(PropLimitVM)

void PropVM::UpdateInfo(int id) {
  m_config = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(id);
  BuyGiveCount = ShopManager::Instance().GetItemConfig(id).RewardNum;
  if (!m_config) return Log::Error("There is no prop {0}.", id);
  const std::vector<std::string>& icon = m_config->Icon;
  icon_normal = UISpriteResources::ItemIcon(id);
  // The grey icon needs a third entry: with 3 names the sprite comes from the first and third,
  // with 2 the normal one serves both states.
  icon_grey = icon.size() > 2 ? UISpriteResources::LoadSprite(icon[0], icon[2]) : icon_normal;
  Desc = I18NVM::TextOf(m_config->DescriptionKey, m_config->Param);
  UpdateProperties();
}

void PropVM::UpdateProperties() {
  if (!m_config || !GameDataTool::HasData()) return;
  Count = GameDataTool::GetROIItemCount(m_config->ID);
  IsLocked = GameDataTool::IsPropLocked(m_config->ID);
  Icon = IsLocked.Value() ? icon_grey : icon_normal;
}

void PropConfigVM::UpdateInfo(int id) {
  const ROIItemConfig* prop = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(id);
  if (!prop) return Log::Error("There is no prop {0}.", id);
  Name = I18NVM::GetPlainText(prop->NameKey);
  const auto description = std::make_shared<I18NBO_ParamsText>();
  description->SetGroup(I18NVM::GetPlainText(prop->DescriptionKey), prop->Param);
  Description = description;
}

void PropLimitVM::UpdateInfo(int id) {
  m_id = id;
  // No remainder is below 0, so -1 makes the first update write the text even when the same prop
  // is set again.
  propRemainder = -1;
  UpdateProperties();
}

void PropLimitVM::UpdateProperties() {
  const LevelManager& level = LevelManager::Instance();
  // A limit of 3 with 5 used gives 0, not -2.
  const int left = std::max(level.GetInGamePropLimit() - level.GetUsedPropCount(m_id), 0);
  if (std::exchange(propRemainder, left) == left) return;
  LimitCount = Format("{0}/{1}", left, level.GetInGamePropLimit());
  IsRunOut = left == 0;
}

}  // namespace game
