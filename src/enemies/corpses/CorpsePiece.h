// What is left of units lies about: it splashes in water, and drops into abysses.
#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "fx/effects/EffectHandle.h"
#include "fx/tweens/Tween.h"

namespace game {

class Corpse;
class GameObjectPool;

// A whole body. It is destroyed when it is lost.
class CorpseDrown : public Component {
 public:
  float FallDuration = 1;
  float FallSpeed = 3;  // gained in each second
  FIELDS(CorpseDrown, FallDuration, FallSpeed)

  void OnCreate() override;
  void OnFrame() override;
  void OnContactStay(Collider& own, Collider& other) override;

 protected:
  // It has sunk, or fallen out of sight.
  virtual void Vanish();
  void EndFall();

  bool m_isEnable = true;  // it minds where it lands

 private:
  void StartFall();

  Ref<Collider> m_collider;
  EffectHandle m_effect;
  bool m_isFall = false;
  float m_velocity = 0, m_timer = 0;
};

// A piece from a pool, which shrinks away. Once it lies still it stays there until the map changes: the
// physics has no more work with it.
class CorpsePiece : public CorpseDrown {
 public:
  // Brings it into play.
  void SetScaleFade(float duration);
  // Acts in the next frame.
  void AddExplosionForce(float explosionForce, Vec3 explosionPosition, float explosionRadius);
  // Back to its pool, if it is in play.
  void clear();

  int ID = 0;  // whose it is
  int Stage = 0;
  std::weak_ptr<GameObjectPool> Pool;
  FIELDS_EXTENDING(CorpsePiece, CorpseDrown)

  void OnCreate() override;
  void OnFrame() override;
  void OnContactStay(Collider& own, Collider& other) override;

 protected:
  void Vanish() override;

 private:
  struct Blast {
    float force;
    Vec3 position;
    float radius;
  };

  Ref<RigidBody> m_rigidbody;
  Vec3 m_originScale;
  Quat m_originRotation;
  std::optional<Blast> m_blast;
  unsigned m_mapChanges = 0;
  Tween m_scaleTween;
};

// Marks a body that could take hits.
class CorpseDamageable : public Component {
 public:
  float CurrHP = 0;
  Ref<Corpse> corpse;
  FIELDS(CorpseDamageable, corpse)

  void OnStart() override { CurrHP = 40; }
};

}  // namespace game
