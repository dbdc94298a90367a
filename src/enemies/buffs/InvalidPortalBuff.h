// Portals don't take the unit.
#pragma once

#include "enemies/buffs/IBuff.h"

namespace game {

class InvalidPortalBuff : public IBuff, public IPortalBuff {
 public:
  bool IsUnique() const override { return true; }
  std::shared_ptr<IBuff> Clone() const override { return std::make_shared<InvalidPortalBuff>(); }
  bool IsTransfer() override { return false; }
};

}  // namespace game
