// The chicken that a card turns a thief into. It walks on in his place with him hidden inside, until its time
// is up; whoever kills it kills him.
#pragma once

#include "enemies/EnemyController.h"

namespace game {

class DollController : public EnemyController {
 public:
  // A duration of -1 never ends.
  void Replace(EnemyController& parent, float duration);
  void ResetTimer(float duration);
  // Lets him out, and goes.
  void PlaceParent();

  bool GetDamage(float damage, IAttacker* attacker) override;
  bool ProcessDead() override;

 private:
  void OnFixedUpdate() override;

  Ref<EnemyController> m_parent;
  float m_duration = 0;
  float m_timer = 0;
  bool m_isShed = false;  // he is out
};

}  // namespace game
