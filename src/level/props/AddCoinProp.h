// A purse flies to the counter: the level begins with more coins.
#pragma once

#include "level/props/APropBase.h"

namespace game {

class AddCoinProp : public IPropPlayable {
 public:
  void Use() override;
  IPropEffect* GetEffect() override;
  std::shared_ptr<APropBase> Clone() const override { return std::make_shared<AddCoinProp>(); }
};

}  // namespace game
