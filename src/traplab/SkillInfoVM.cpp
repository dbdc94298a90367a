/*
 * Fills the texts, quality and icon that views bind to for a trap's skill, all from that skill's
 * config.
 */
#include "traplab/SkillInfoVM.h"

#include "savedata/AdditionalConfigManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(SkillInfoVM)

void SkillInfoVM::UpdateInfo(const AdditionalPowerConfigBase& skillConfig) {
  const AdditionalPowerInfo& skill = skillConfig.BaseInfo;
  SkillIcon = UISpriteResources::LoadSprite("TrapSkillIcons", skill.IconPath);
  SkillQuality = skill.Quality;
  std::vector<std::string> values;
  for (const std::string& property : skill.DescriptionParam)
    values.push_back(skillConfig.GetProperty(property));
  const std::string description = I18NVM::TextOf(skill.DescriptionKey);
  // The values keep the order of DescriptionParam. A description without any is shown as it is,
  // without formatting.
  SkillContent = values.empty() ? description : FormatTexts(description, values);
  SkillName = I18NVM::TextOf(skill.NameKey);
}

}  // namespace game
