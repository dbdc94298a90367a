// What a door shoots. It comes out of the door's wall, and ends at the next one.
#pragma once

#include "traps/projectiles/ProjectileBase.h"

namespace game {

class DoorProjectile : public ProjectileBase {
 public:
  void Destroy() override;

  void OnContactEnter(Collider& own, Collider& other) override;
  void OnContactStay(Collider& own, Collider& other) override;
  void OnContactExit(Collider& own, Collider& other) override;

 protected:
  enum class Outcome { Missed, Survived, Killed };

  void Init() override;
  // Hurts it if it is a target.
  Outcome Hit(SceneObject& other, float damage);
  // False when it can't be moved.
  bool Shift(SceneObject& other);

  bool m_isExitWall = false;  // from then on walls stop it

 private:
  bool IsWallAhead(const Collider& other) const;

  int m_presentCount = 0;  // kills in this flight
};

}  // namespace game
