// A block of an Ice-cream Machine. On a road it is a wall until it is broken or its time is up; above water
// or an abyss it drops.
#pragma once

#include "core/roles/IDamageable.h"
#include "traps/powers/TrapNoHurtPowerBuff.h"

namespace game {

class IceWall;

class MachineIceWall : public Component, public IDamageable {
 public:
  Ref<IceWall> iceWall;
  Ref<Collider> wallCollider;
  FIELDS(MachineIceWall, iceWall, wallCollider)

  bool IsNoHurt = false;

  // It has been put above that cell.
  void Init(Int2 target, float lifeTime, int iceWallHealth);
  // Breaks it, and frees its cell.
  void Destroy();
  // Without particles.
  std::vector<Ref<Renderer>> GetRenderers() const;

  float MaxHP() const override;
  void SetMaxHP(float health) override;
  float CurrHP() const override;
  void SetCurrHP(float health) override;
  bool GetDamage(float damage, IAttacker* attacker) override;

  void OnCreate() override;
  void OnFixedStep() override;

 private:
  // False when there is no room for it.
  bool Place();
  void Fall(bool isWater);
  void SetSolid(bool isSolid);

  float m_lifeTime = 0;
  Int2 m_target;
  float m_groundHeight = 0;
  float m_fallSpeed = 0;
  bool m_isEnable = false;
  bool m_isFall = false;
};

// The shield of a block, on its object.
class MachineIceNoHurtBuff : public TrapNoHurtPowerBuff {
 public:
  void SetIceWall(MachineIceWall& iceWall);

 private:
  void SetShielded(bool isShielded) override;

  Ref<MachineIceWall> m_iceWall;
};

}  // namespace game
