// Kinds that hardly differ from the plain unit. Only templates name them.
#include "enemies/EnemyController.h"
#include "fx/sound/AudioManager.h"

namespace game {

// The Sleepy Giant yawns as he comes.
class ElderGiantController : public EnemyController {
  void OnInit() override {
    AudioManager::Instance().PlayAudio(AudioType::monster_state_enemy4);
    EnemyController::OnInit();
  }
};
REGISTER_CLASS(ElderGiantController)

class LightingHunterController : public EnemyController {};
REGISTER_CLASS(LightingHunterController)

}  // namespace game
