// Marble Roller: it turns to the nearest thief in sight and rolls its marble at him. It has only one, and
// loads the next when that is gone.
#pragma once

#include "traps/Attenuation.h"
#include "traps/TrapBase.h"

namespace game {

class CylinderTriggerCreator;
class PinballBullet;

// Its Offset is how far the marble shoves.
struct TrapInfo_Pinball : TrapinfoConfigBase {
  float ShootVlocity = 3;
  float LifeTime = 10;
  float HitGroundDamage = 50;  // where it lands after a throw
  float IceWallDamage = 100;
  float HitGroundRange = 1;
  Attenuation DamageAttenuation;  // from contact to contact; without a Rate there is none
  // What the first push by another trap adds.
  float VelocityIncreaseRate = 0.5f;
  float DamageIncreaseRate = 0.1f;
  FIELDS_EXTENDING(TrapInfo_Pinball, TrapinfoConfigBase, ShootVlocity, LifeTime, HitGroundDamage,
                   IceWallDamage, HitGroundRange, DamageAttenuation, VelocityIncreaseRate, DamageIncreaseRate)
};

class Pinball : public TrapBase {
 public:
  float MaxRotateDeltaDegree = 10;  // in each step
  Ref<Transform> ballPivot;
  Ref<CylinderTriggerCreator> trigger;
  FIELDS_EXTENDING(Pinball, TrapBase, MaxRotateDeltaDegree, ballPivot, trigger)

  const TrapInfo_Pinball& Values() const { return Config<TrapInfo_Pinball>(); }
  // Its marble's run has ended.
  void OnPinballBulletClear();

  void ShowAttackArea(bool enable) override;
  TrapPlaceInfo PlaceInfo() const override;
  void ShowOverviewAttack() override;
  bool OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) override;
  void ForwardStateEnter() override;
  void BackStateEnter() override;

 private:
  void Place_() override;
  bool TriggerCondition() override;
  bool AttackDelay() override;
  void OnCDFinish() override { FillBullet(); }
  void OnFixedUpdate() override;

  void FillBullet();
  void FindTarget();
  bool IsWallWithin(Vec3 way) const;
  Vec3 Aim() const;
  void Shoot();

  std::optional<Vec3> m_target;  // it keeps the last one
  Ref<PinballBullet> m_bullet;   // that lies ready
  bool m_isShootedBullet = false;
};

}  // namespace game
