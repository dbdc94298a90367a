// The dart of a Dart Door. It flies through everybody, and hurts each one less than the one before.
#pragma once

#include "traps/projectiles/DoorProjectile.h"

namespace game {

class Dart : public DoorProjectile {
 public:
  void Destroy() override;

  void OnContactEnter(Collider& own, Collider& other) override;

 protected:
  void Init() override;
  virtual void PlayHitSound();

 private:
  float m_dmgRate = 1;
};

}  // namespace game
