// The little carp: it bubbles and splashes while it walks.
#pragma once

#include "enemies/EnemyController.h"
#include "fx/effects/EffectHandle.h"

namespace game {

class LittleCarpController : public EnemyController {
 public:
  void OnWalking(bool isStart) override;
  void OnEndWalking() override;

  int WalkEffectID = 0;
  FIELDS_EXTENDING(LittleCarpController, EnemyController, WalkEffectID)

 private:
  void OnAwake() override { m_effectRoot = GetTransform().Find("EffectRoot"); }
  void OnInitBlackboard() override;
  void Destroy() override { OnEndWalking(); }

  Ref<Transform> m_effectRoot;
  EffectHandle m_effect;
};

}  // namespace game
