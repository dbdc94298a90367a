// The Snow Giant, boss of the snow globe. He also sets off without a show.
#pragma once

#include "enemies/bosses/BossController.h"

namespace game {

class Boss03Controller : public BossController {
  void OnAwake() override;
  void OnNoDisplayShow() override { OnStartMove(); }
};

}  // namespace game
