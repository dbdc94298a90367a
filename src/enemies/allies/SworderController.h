// The tin knight: he runs up to a thief and cuts twice through all who stand before him.
#pragma once

#include "enemies/allies/AHumanoidTrapController.h"

namespace game {

class SworderController : public AHumanoidTrapController {
 public:
  float AttackAreaAngle = 120;
  float AttackAreaRadius = 1.5f;
  float AttackDisplacement = 0.35f;  // of those beside his target
  FIELDS_EXTENDING(SworderController, AHumanoidTrapController, AttackAreaAngle, AttackAreaRadius,
                   AttackDisplacement)

 private:
  BT::NodePtr CreateAttackTree() override;
};

}  // namespace game
