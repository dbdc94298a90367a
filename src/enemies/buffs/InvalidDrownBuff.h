// The unit doesn't drown.
#pragma once

#include "enemies/buffs/IBuff.h"

namespace game {

// Answers false to each drowning, which by the rule for these roles refuses it.
class InvalidDrownBuff : public IBuff, public IDrownBuff {
 public:
  bool IsUnique() const override { return true; }
  // There are no settings to copy.
  std::shared_ptr<IBuff> Clone() const override { return std::make_shared<InvalidDrownBuff>(); }
  bool OnDrown() override { return false; }
};

}  // namespace game
