// Vengeful Scissors: whenever a trap, a soldier or a block of ice of the player's is broken, they snip, and
// send a shadow of their blades straight ahead. The greater the loss, the harder it cuts.
#pragma once

#include <deque>

#include "engine/picture/ParticleSystem.h"
#include "traps/Attenuation.h"
#include "traps/shooting/ShootingDoor.h"

namespace game {

struct TrapInfo_RulingBlade : TrapinfoConfigBase, IDamageAttenuation {
  Attenuation AttenuationRate;
  float LifeTime = 20;
  float DamageConverter = 0.5f;  // the share of the loss that is added to its Damage
  float BulletSpeed = 5;
  int BulletLimit = 10;
  int AttackCacheLimit = 3;  // losses that may wait for their turn
  FIELDS_EXTENDING(TrapInfo_RulingBlade, TrapinfoConfigBase, AttenuationRate, LifeTime, DamageConverter,
                   BulletSpeed, BulletLimit, AttackCacheLimit)

  Attenuation GetAttenuation() const override { return AttenuationRate; }
};

class RulingBlade : public ShootingDoor {
 public:
  Ref<ParticleSystem> BladeEffect, ChopLightEffect, SparkEffect;
  FIELDS_EXTENDING(RulingBlade, ShootingDoor, BladeEffect, ChopLightEffect, SparkEffect)

  // Something with so much health has fallen.
  void RulingAttackCommand(float rawDamage);

  bool OnTrapTrigger(SceneObject&, SceneObject&, bool) override { return false; }
  bool OnTrapTriggerExit(SceneObject*, SceneObject&) override { return false; }
  void PreForwardStateEnter() override { BladeEffect->Play(); }
  void ForwardStateEnter() override;
  void BackStateExit() override;
  void OnFrame() override;

 private:
  void SetStateAtBeginPlace() override {}
  void Place_() override;
  void Shoot(float damage);

  std::deque<float> m_damageCache;
  bool m_isReady = false;
};

}  // namespace game
