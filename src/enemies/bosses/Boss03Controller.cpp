/*
 * Gives the boss a stage even where the scene has none.
 */
#include "enemies/bosses/Boss03Controller.h"

namespace game {

REGISTER_CLASS(Boss03Controller)

void Boss03Controller::OnAwake() {
  BossController::OnAwake();
  EnsureStage();
}

}  // namespace game
