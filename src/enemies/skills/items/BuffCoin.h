#pragma once

#include "core/roles/IDamageable.h"
#include "core/roles/ITrapTarget.h"
#include "enemies/buffs/IBuff.h"
#include "enemies/skills/ArcFlight.h"
#include "enemies/skills/items/IThrowable.h"
#include "engine/scene/Component.h"

namespace game {

// A thrown coin that lies on the road until a thief picks it up, a trap breaks it, or its time is over.
class BuffCoin : public Component, public IThrowable, public IDamageable, public ITrapTarget {
 public:
  float Speed = 1, Height = 1;  // of its flight
  FIELDS(BuffCoin, Speed, Height)

  float LifeTime = 30;
  BuffCallback AddBuffCallback;  // says whether the finder takes it; without one, everybody does
  Delegate<void()> DestroyCallback;

  void Throw(Vec3 startPos, Vec3 endPos) override;
  void End() { isEnable = false; }
  void Clear();

  float MaxHP() const override { return m_currHP; }
  void SetMaxHP(float) override {}
  float CurrHP() const override { return m_currHP; }
  void SetCurrHP(float health) override { m_currHP = health; }
  bool GetDamage(float damage, IAttacker* attacker) override;
  bool IsTarget(int, bool) override { return true; }

  void OnCreate() override;
  void OnFrame() override;
  void OnContactEnter(Collider& own, Collider& other) override;

 private:
  void ShrinkAway(float scale, float duration);

  float m_currHP = 1;
  ArcFlight m_flight;
  bool isEnable = false;     // it flies
  bool m_isTrigger = false;  // it has been picked up
  bool m_isCleared = false;
  float m_lifeTimer = 0;
  Ref<Transform> m_effect;  // its glitter
};

}  // namespace game
