/*
 * Carries what the doors' projectiles share: leaving the wall they start in, ending at the next
 * one, hitting, pushing, and going back to the pool. Subclasses choose at which contact they call
 * Hit and Shift.
 */
#include "traps/projectiles/DoorProjectile.h"

#include "core/Walls.h"
#include "core/roles/IDamageable.h"
#include "core/roles/IShifted.h"
#include "engine/physics/Collider.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "savedata/AchievementManager.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

void DoorProjectile::Init() {
  ProjectileBase::Init();
  // Projectiles are used again, so what the last flight left behind has to go.
  m_isExitWall = false;
  m_presentCount = 0;
}

void DoorProjectile::Destroy() {
  ProjectileBase::Destroy();
  StopAllTweenImmediately(GetTransform());
  if (!m_isInOverview)
    EffectManager::Instance().Play(SharedEffect::kTrapPlaced, {.pos = GetTransform().Position()});
  TrapManager::Recycle(PoolKey, Owner());
}

bool DoorProjectile::IsWallAhead(const Collider& other) const {
  // Walls don't count until one has been left, or the projectile would end in the wall it starts
  // from.
  return Active() && m_isExitWall && IsWall(other);
}

void DoorProjectile::OnContactEnter(Collider&, Collider& other) {
  if (IsWallAhead(other)) m_firstCollideWithWall = true;
}

void DoorProjectile::OnContactStay(Collider&, Collider& other) {
  if (IsWallAhead(other)) Destroy();
}

void DoorProjectile::OnContactExit(Collider&, Collider& other) {
  if (IsEnabled() && IsWall(other)) m_isExitWall = true;
}

DoorProjectile::Outcome DoorProjectile::Hit(SceneObject& other, float damage) {
  if (!Active() || !m_trap->IsTarget(other, true)) return Outcome::Missed;
  // The trap is told before any damage is done, even if the target turns out not to be damageable
  // and counts as missed.
  m_trap->OnAttackEnemy(other);
  auto* victim = other.Get<IDamageable>();
  if (!victim) return Outcome::Missed;
  if (!victim->GetDamage(damage, &*m_trap)) return Outcome::Survived;
  // Compared with exactly 2, so a third kill in the same flight doesn't ask for the achievement
  // again.
  if (++m_presentCount == 2) AchievementManager::Instance().UnlockAchivement(AchievementType::DOUBLE_KILL);
  return Outcome::Killed;
}

bool DoorProjectile::Shift(SceneObject& other) {
  auto* body = other.Get<IShifted>();
  if (body) body->Shifted(GetTransform().Forward(), m_trap->Info->Offset, false, &*m_trap);
  return body;
}

}  // namespace game
