// The rocking horse: it leaves smoke behind, and counts for an achievement.
#pragma once

#include "enemies/EnemyController.h"
#include "fx/effects/EffectHandle.h"

namespace game {

class HorseController : public EnemyController {
 public:
  void OnWalking(bool isStart) override;
  void OnEndWalking() override { m_smokeEffect.Stop(); }
  bool ProcessDead() override;

 private:
  void OnAwake() override { m_smokeEffectRoot = GetTransform().Find("SmokeRoot"); }
  void OnInit() override;

  Ref<Transform> m_smokeEffectRoot;
  EffectHandle m_smokeEffect;
};

}  // namespace game
