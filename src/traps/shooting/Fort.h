// Block Tower: it picks any thief in its circle, turns its gun, and lobs a shell to where he stands.
#pragma once

#include "engine/picture/ParticleSystem.h"
#include "traps/TrapBase.h"

namespace game {

class CylinderTriggerCreator;

struct TrapInfo_Fort : TrapinfoConfigBase {
  float BulletMoveSpeed = 7;
  float BulletDamageRange = 1.5f;  // radius of the blast
  FIELDS_EXTENDING(TrapInfo_Fort, TrapinfoConfigBase, BulletMoveSpeed, BulletDamageRange)
};

class Fort : public TrapBase {
 public:
  Ref<Transform> rotationRoot;  // the gun; it fires along this one's forward
  Ref<Transform> shootPoint;
  Ref<Transform> bulletModel;  // the shell that is seen in the gun
  Ref<ParticleSystem> shootEffect;
  Ref<CylinderTriggerCreator> trigger;
  FIELDS_EXTENDING(Fort, TrapBase, rotationRoot, shootPoint, bulletModel, shootEffect, trigger)

  void ShowAttackArea(bool enable) override;
  void BackStateEnter() override;

 private:
  bool AttackDelay() override;
  void OnUpdate() override { UpdateRotate(); }
  void OnCDFinish() override;

  void FindTarget();
  void UpdateRotate();
  void Shoot(Vec3 target, float speed, float damage, float radius);

  Ref<Transform> m_attackTarget;  // none when it fires straight ahead
  Vec3 m_targetPos;
  bool m_isRotate = false;
  float m_rotateTimer = 0;
};

}  // namespace game
