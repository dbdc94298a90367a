/*
 * Carries one shell along a curved path and, where it lands, damages and lifts the targets in a
 * circle. OnCreate subscribes to the drive once; each Init then loads the values of one flight,
 * and the drive's completion calls OnRearchTarget, which explodes, clears the drive and returns
 * the object to its pool. PoolKey must therefore be set before the flight ends. A flight in the
 * overview ends in the same way, but without the explosion.
 */
#include "traps/projectiles/FortBullet.h"

#include "core/roles/IDamageable.h"
#include "core/roles/IShifted.h"
#include "enemies/AreaQueries.h"
#include "fx/drives/BezierLinePhysicsDrive.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"

namespace game {

REGISTER_CLASS(FortBullet)

void FortBullet::OnCreate() {
  auto& drive = *GetComponent<BezierLinePhysicsDrive>();
  drive.IsEnablePhysics = false;
  drive.OnCompleted.Add({this, &FortBullet::OnRearchTarget});
}

void FortBullet::Init(Vec3 target, float speed, float damage, float damageRadius, TrapBase& parent,
                      bool isInOverView) {
  m_parent = &parent;
  m_damage = damage;
  m_damageRadius = damageRadius;
  m_isInOverView = isInOverView;
  if (isInOverView) ShowInLab(Owner());
  GetComponent<BezierLinePhysicsDrive>()->InitBySpeed(*movePath, target, speed);
}

void FortBullet::OnRearchTarget() {
  if (!m_isInOverView) Explode();
  GetComponent<BezierLinePhysicsDrive>()->Clear();
  TrapManager::Recycle(PoolKey, Owner());
}

void FortBullet::Explode() {
  const Vec3 place = GetTransform().Position();
  for (IDamageable* victim : CircleCollection::CollectDamageable(place, m_damageRadius)) {
    const auto* part = dynamic_cast<Component*>(victim);
    // The query yields interfaces, so the cast finds the component behind each one; without it
    // there is no object to ask the trap about.
    if (!part || !m_parent->IsTarget(part->Owner(), true)) continue;
    m_parent->OnAttackEnemy(part->Owner());
    victim->GetDamage(m_damage, &*m_parent);
    if (auto* body = part->GetComponent<IShifted>()) body->Shifted(Vec3::Up(), 0.6f, false, &*m_parent);
  }
  // The scale is the diameter: a radius of 1.5 gives 3.
  EffectManager::Instance().Play(
      SharedEffect::kShellExplosion,
      {.pos = place + Vec3::Up() * 1.25f, .scale = Vec3::One() * (2 * m_damageRadius)});
  AudioManager::Instance().PlayAudio(AudioType::trap_hit_fort_boom);
}

}  // namespace game
