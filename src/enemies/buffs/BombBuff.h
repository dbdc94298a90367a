// A time bomb: the unit blows up, and hurts all around it.
#pragma once

#include "core/roles/IAttacker.h"
#include "enemies/buffs/IBuff.h"

namespace game {

class BombBuff : public IBuff, public IAttacker {
 public:
  BombBuff(float countDown, float damage, float range)
      : m_countDown(countDown), m_damage(damage), m_range(range) {}
  bool IsUnique() const override { return false; }
  std::shared_ptr<IBuff> Clone() const override {
    return std::make_shared<BombBuff>(m_countDown, m_damage, m_range);
  }
  AttackObjectType attackObject() const override { return AttackObjectType::EnemyBuff; }
  void OnGetBuff() override { m_timer = 0; }
  void Update() override;

 private:
  void Explode();

  float m_countDown, m_damage, m_range;
  float m_timer = 0;
};

}  // namespace game
