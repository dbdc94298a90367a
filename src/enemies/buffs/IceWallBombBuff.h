// A bomb for ice walls: the unit blows up when it has come to one, or when its time is over.
#pragma once

#include "core/roles/IAttacker.h"
#include "enemies/buffs/IBuff.h"
#include "fx/effects/EffectHandle.h"

namespace game {

class IceWallBombBuff : public IBuff, public IAttacker {
 public:
  IceWallBombBuff(float countDown, float range, float enemyDamage, float iceWallDamage, float otherDamage,
                  Transform* explodePos);
  bool IsUnique() const override { return false; }
  std::shared_ptr<IBuff> Clone() const override;
  AttackObjectType attackObject() const override { return AttackObjectType::EnemyBuff; }
  void OnGetBuff() override;
  void OnClearBuff() override { m_effect.Stop(); }
  void Update() override;

  // The unit stops, winds up, and blows up a moment later.
  void Explode();

 private:
  void Blast();

  float m_countDown, m_range, m_enemyDamage, m_iceWallDamage, m_otherDamage;
  Ref<Transform> m_explodePos;
  float m_timer = 0;
  float m_windUpTimer = 0;
  bool m_isReadyExplode = false;
  EffectHandle m_effect;
};

}  // namespace game
