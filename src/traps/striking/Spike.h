// Pop-up Pins: they stab up from the floor and lift who stands there.
#pragma once

#include "traps/striking/StrikingTrap.h"

namespace game {

struct TrapInfo_Spike : TrapinfoConfigBase {};

class Spike : public StrikingTrap {
 public:
  // It is the same from all sides.
  Spike() { OperationMask = TrapOperation::MoveRotate; }

  void ForwardStateEnter() override;

 private:
  bool AfterHit(SceneObject& target) override;
};

}  // namespace game
