#pragma once

#include <string>

#include "ui/binding/ViewModelBase.h"

namespace game {

// The player's materials for growing traps. It tells the game when they change.
class AccountMatVM : public ViewModelBase {
 public:
  TBindableValue<int> EnergyCrystal, EnhanceCommonItem;

  AccountMatVM() { Watch(EnergyCrystal, EnhanceCommonItem); }
  void GetMatValue();
  // The count of the value with that name; empty for other names.
  std::string GetTargetValueText(std::string_view property) const;

  void UpdateProperties() override { GetMatValue(); }
  void OnValueChanged() override;
};

}  // namespace game
