// The Grumpy Oak, boss of the meadow. His shows also move the camera.
#pragma once

#include "enemies/bosses/BossController.h"

namespace game {

class TreeManController : public BossController {
  void OnInit() override;
  void OnLevelStartShowStopped() override;
  Object* PrepareDisplayShow() override;
};

}  // namespace game
