// A soldier that a trap sends out. So far only what its shield needs: the soldiers come later.
#pragma once

#include "enemies/EnemyController.h"

namespace game {

class AHumanoidTrapController : public EnemyController {
 public:
  bool IsNoHurt = false;
};

}  // namespace game
