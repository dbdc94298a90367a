/*
 * Sets itself to attack on its own when placed, then pulls down the targets in its damage step
 * that take gravity, and slows those enemies whose mass reaches LimitMass.
 */
#include "traps/holding/GravityNet.h"

#include "enemies/EnemyController.h"
#include "traps/TrapAnimatorController.h"

namespace game {

REGISTER_CLASS(GravityNet)
REGISTER_ASSET(TrapInfo_GravityNet)

void GravityNet::Place_() {
  m_autoAttack = true;
  controller->SetLoop(false, true);
  Particle->Play();
  TrapBase::Place_();
}

void GravityNet::ExecuteObjectsInDamage() {
  const auto& config = Config<TrapInfo_GravityNet>();
  for (const auto& target : UnhurtTargets()) {
    // Comes before the enemy check, so that other bodies with IGravity are pulled down too.
    if (auto* body = target->Get<IGravity>()) body->ApplyGravity(config.Gravity);
    auto* enemy = target->Get<EnemyController>();
    if (!enemy) continue;
    OnContinueAttackEnemy(*target);
    OnAttackEnemy(*target);
    if (enemy->Info().Mass() >= config.LimitMass)
      enemy->Decelerate(config.DecelerateRate, config.DecelerateTime, "Default");
  }
}

}  // namespace game
