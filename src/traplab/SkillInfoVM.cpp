#include "traplab/SkillInfoVM.h"

#include "traps/AdditionalConfigManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(SkillInfoVM)

void SkillInfoVM::UpdateInfo(const AdditionalPowerConfigBase& skillConfig) {
  const AdditionalPowerInfo& skill = skillConfig.BaseInfo;
  SkillIcon = UISpriteResources::LoadSprite("TrapSkillIcons", skill.IconPath);
  SkillQuality = skill.Quality;
  SkillContent = I18NVM::TextOf(skill.DescriptionKey);
  SkillName = I18NVM::TextOf(skill.NameKey);
}

}  // namespace game
