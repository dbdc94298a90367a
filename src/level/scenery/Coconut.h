// Falls from a tree, hurts whom it hits, and stays on a thief's head.
#pragma once

#include "core/roles/IAttacker.h"
#include "level/scenery/Movements.h"

namespace game {

class EnemyController;

class Coconut : public Component, public IAttacker {
 public:
  float damage = 0, stunDuration = 1;
  FIELDS(Coconut, damage, stunDuration)

  AttackObjectType attackObject() const override { return AttackObjectType::None; }
  void OnCreate() override;
  void OnFrame() override;
  void OnContactEnter(Collider& own, Collider& other) override;

 private:
  Ref<AMovement> m_movement;
  Ref<EnemyController> m_controller;  // who wears it
};

}  // namespace game
