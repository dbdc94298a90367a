#pragma once

#include "ui/binding/ViewModelBase.h"

namespace game {

// The player's energy and coins.
class AccountROIVM : public ViewModelBase {
 public:
  TBindableValue<int> Energy, Coin;
  void UpdateProperties() override;
};

}  // namespace game
