// The tin archer: he waits for his target to come within reach, and sends a volley at its feet.
#pragma once

#include "enemies/allies/AHumanoidTrapController.h"

namespace game {

class ArcherController : public AHumanoidTrapController {
 public:
  bool IceType = false;  // his arrows chill
  FIELDS_EXTENDING(ArcherController, AHumanoidTrapController, IceType)

 private:
  BT::NodePtr CreateAttackTree() override;
};

}  // namespace game
