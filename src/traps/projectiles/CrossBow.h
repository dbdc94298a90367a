// The bolt of a Bolt Door. It sets off at twice its speed, flies through those whom it beats, and stops in
// the first who stays standing.
#pragma once

#include "traps/projectiles/DoorProjectile.h"

namespace game {

class CrossBow : public DoorProjectile {
 public:
  void Destroy() override;

  void OnFixedStep() override;
  void OnContactEnter(Collider& own, Collider& other) override;
  void OnContactStay(Collider& own, Collider& other) override;

 private:
  void Init() override;

  float m_accelerateTimer = 0;
};

}  // namespace game
