// The marble of a Marble Roller. It bounces off walls, and hurts and shoves whom it touches. Other traps
// push, throw and inhale it, and where it lands after a throw it smashes all around.
#pragma once

#include <string>

#include "core/roles/IDamageable.h"
#include "core/roles/IInhalable.h"
#include "core/roles/IPortable.h"
#include "core/roles/IPushed.h"
#include "core/roles/IReuseableObject.h"
#include "core/roles/IThrown.h"
#include "core/roles/ITrapTarget.h"
#include "engine/scene/SceneObject.h"
#include "fx/sound/LastingSound.h"

namespace game {

class MaterialContainer;
class PhysicsDrive;
class Pinball;

class PinballBullet : public Component,
                      public IPortable,
                      public IInhalable,
                      public IPushed,
                      public IThrown,
                      public IDamageable,
                      public ITrapTarget,
                      public IReuseableObject {
 public:
  float RotateSpeed = 700;
  Vec2 RandomOffset{10, 30};  // degrees by which a wall turns it off an axis
  int EffectID = 0;           // at each contact, and at its end
  Ref<Transform> model;
  Ref<Collider> hitArea;  // a little larger than its body, so that it reaches the ice that it bounces off
  Ref<MaterialContainer> material;
  FIELDS(PinballBullet, RotateSpeed, RandomOffset, EffectID, model, hitArea, material)

  std::string PoolKey;  // the trap manager's pool that it came from

  // It takes its other values from the trap.
  void Init(Pinball& pinball, Vec3 velocity);
  // In the lab it rolls straight on for a second, and touches nothing.
  void InitOverview(Pinball& pinball, Vec3 velocity);
  bool IsRolling() const { return m_isActive; }
  Vec3 Velocity() const;

  Transform* PortableTransform() override { return IsAlive() ? &GetTransform() : nullptr; }
  bool Enter() override;
  void Exit(Vec3 forwardDir, Quat rotation) override;
  Transform* InhalableTransform() override { return PortableTransform(); }
  bool Inhale() override { return Enter(); }
  void Throw(Vec3 dir, float distance, float damage, float damageRange, float velocity,
             IAttacker* attacker) override;
  void Thrown(Vec3 origin, Vec3 displacement, float angle, IAttacker* attacker) override;
  void Pushed(Vec3 direction, float offset, IAttacker* attacker) override;
  float MaxHP() const override { return m_currHP; }
  void SetMaxHP(float health) override { m_currHP = health; }
  float CurrHP() const override { return m_currHP; }
  void SetCurrHP(float health) override { m_currHP = health; }
  // Only a charging bull breaks it.
  bool GetDamage(float damage, IAttacker* attacker) override;
  bool IsTarget(int /*trapID*/, bool /*isDamage*/) override { return true; }
  int GetID() const override { return m_runID; }

  void OnCreate() override;
  void OnFrame() override;
  void OnFixedStep() override;
  void OnContactEnter(Collider& own, Collider& other) override;
  void OnContactExit(Collider& own, Collider& other) override;
  void OnDestroy() override { clear(true); }

 private:
  void Begin(Pinball& pinball, Vec3 velocity, float lifeTime);
  void SetSolid(bool isSolid);
  void SetCarried(bool isCarried);
  void Hurt(IDamageable& victim, float damage);
  void PlayEffect();
  void onFall() { clear(false); }
  void onGroundRebound();
  void onWallRebound();
  void hitGround();
  void clear(bool isDestroy);

  Ref<Pinball> m_parent;  // may have been sold or upgraded since
  Ref<PhysicsDrive> m_physicsDrive;
  LastingSound m_moveSfx;
  bool m_isActive = false;
  bool m_isInOverview = false;
  bool m_isCarried = false;  // by a portal or a straw
  bool m_isThrown = false;
  bool m_isSpeedUp = false;
  float m_lifeTime = 0;
  float m_damage = 0, m_iceWallDamage = 0, m_hitGroundDamage = 0;
  float m_damageRate = 1;     // raised by the first push
  float m_curDamageRate = 1;  // lowered by each contact
  float m_currHP = 0;
  int m_killCount = 0;
  int m_runID = 0;
};

}  // namespace game
