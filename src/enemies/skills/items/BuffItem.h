#pragma once

#include "core/roles/IDamageable.h"
#include "core/roles/IPushed.h"
#include "core/roles/ITrapTarget.h"
#include "enemies/buffs/IBuff.h"
#include "engine/scene/Component.h"

namespace game {

class PhysicsDrive;

// Something that tumbles over the map and gives its buff to the first thief who takes it. Traps can push and
// break it.
class BuffItem : public Component, public IDamageable, public IPushed, public ITrapTarget {
 public:
  static constexpr float InvincibleTime = 0.6f;

  // Copies of a template that fly off all around, rising by that angle. Each gets its own copy of the buff.
  struct Burst {
    std::string address;
    int count = 0;
    float angle = 0, speed = 0;
    float health = 1;
  };
  static std::vector<BuffItem*> Scatter(Vec3 from, const Burst& burst, const IBuff& buff);

  void Init(Vec3 velocity, std::shared_ptr<IBuff> buff);
  // Until it is taken or broken.
  bool IsInit() const { return m_isInit; }
  // Breaks it.
  void Clear();

  float MaxHP() const override { return m_maxHP; }
  void SetMaxHP(float health) override { m_maxHP = health; }
  float CurrHP() const override { return m_currHP; }
  void SetCurrHP(float health) override { m_currHP = health; }
  bool GetDamage(float damage, IAttacker* attacker) override;
  void Pushed(Vec3 direction, float offset, IAttacker* attacker) override;
  bool IsTarget(int, bool) override { return true; }

  void OnCreate() override;
  void OnFixedStep() override;
  void OnContactEnter(Collider& own, Collider& other) override;

 private:
  void Remove();

  float m_currHP = 1, m_maxHP = 1;
  bool m_isInit = false;
  Ref<PhysicsDrive> m_physicsDrive;
  std::shared_ptr<IBuff> m_buff;
  float m_invincibleTimer = 0, m_shakeTimer = 0;
  Vec3 m_offset;  // of its shaking
};

}  // namespace game
