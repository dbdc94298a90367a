// A curse: a unit that dies while it lasts hurts those around it.
#pragma once

#include "core/GameTypes.h"
#include "core/roles/IAttacker.h"
#include "enemies/buffs/IBuff.h"
#include "fx/effects/EffectHandle.h"

namespace game {

// It is also the attacker in its own blast, so victims see the damage as coming from an EnemyBuff.
class DeathExplodeBuff : public IBuff, public IAttacker {
 public:
  DeathExplodeBuff(float countDown, float damage) : m_countDown(countDown), m_damage(damage) {}
  // A second curse is refused, not merged: the first one's timer runs on unchanged.
  bool IsUnique() const override { return true; }
  std::shared_ptr<IBuff> Clone() const override {
    return std::make_shared<DeathExplodeBuff>(m_countDown, m_damage);
  }
  AttackObjectType attackObject() const override { return AttackObjectType::EnemyBuff; }
  void OnGetBuff() override;
  void OnClearBuff() override;
  void Update() override;

 private:
  void Explode(EnemyController* unit, EnemyDeathStyle style);

  float m_countDown, m_damage;
  float m_timer = 0;
  // Kept from OnGetBuff so that OnClearBuff can stop the mark.
  EffectHandle m_curseMateffectHead;
};

}  // namespace game
