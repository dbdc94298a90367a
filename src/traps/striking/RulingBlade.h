// The vengeful scissors. So far only what the trap manager calls: the kind itself comes later.
#pragma once

#include "traps/TrapBase.h"

namespace game {

class RulingBlade : public TrapBase {
 public:
  // A trap or a soldier with so much health has fallen.
  void RulingAttackCommand(float /*rawDamage*/) {}
};

}  // namespace game
