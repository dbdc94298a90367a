#pragma once

#include <memory>
#include <string>

#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// What the player reads of an achievement.
class AchievementVM : public ViewModelBase {
 public:
  TBindableValue<std::shared_ptr<Sprite>> Icon;
  TBindableObject<AI18NBO> Name, Description;
  TBindableValue<std::string> Progress;  // of a locked one that counts something
  TBindableValue<bool> IsUnlocked, IsStatType;

  void SetID(int id);
};

}  // namespace game
