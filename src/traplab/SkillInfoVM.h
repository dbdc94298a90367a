#pragma once

#include <memory>
#include <string>

#include "ui/binding/ViewModelBase.h"

namespace game {

class AdditionalPowerConfigBase;

// What the player reads of a trap's skill.
class SkillInfoVM : public ViewModelBase {
 public:
  TBindableValue<std::string> SkillName, SkillContent;
  TBindableValue<int> SkillQuality;  // from 1 on
  TBindableValue<std::shared_ptr<Sprite>> SkillIcon;

  void UpdateInfo(const AdditionalPowerConfigBase& skillConfig);
};

}  // namespace game
