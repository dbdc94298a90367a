// A road that hurts every walker once as they step on it.
#pragma once

#include "core/roles/IAttacker.h"
#include "engine/scene/Component.h"

namespace game {

class DamageTile : public Component, public IAttacker {
 public:
  AttackObjectType attackObject() const override { return AttackObjectType::None; }

  float Damage = 0;
  FIELDS(DamageTile, Damage)

  void OnStart() override;
  void OnContactEnter(Collider& own, Collider& other) override;
};

}  // namespace game
