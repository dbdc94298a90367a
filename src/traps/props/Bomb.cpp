/*
 * Gathers what is near and then blows it up. The forward state throws the bodies within the trap's
 * trigger towards its middle; the back state damages and shoves the targets that are not yet hurt,
 * plays the explosion and removes the trap. In the overview the back state stops before the blast,
 * so the shown bomb remains.
 */
#include "traps/props/Bomb.h"

#include "core/roles/IDamageable.h"
#include "core/roles/IShifted.h"
#include "core/roles/IThrown.h"
#include "enemies/EnemyController.h"
#include "engine/scene/Layers.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "story/cameras/CameraController.h"
#include "traps/TrapTools.h"
#include "traps/triggers/CylinderTriggerCreator.h"

namespace game {

REGISTER_CLASS(Bomb)
REGISTER_ASSET(TrapInfo_Bomb)

void Bomb::Place_() {
  TrapBase::Place_();
  PlaySound(AudioType::tool_bomb_effect);
}

void Bomb::ShowAttackArea(bool enable) {
  ShowCircleArea(*this, Owner().GetInChildren<CylinderTriggerCreator>()->radius, enable);
}

void Bomb::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  for (const auto& target : Targets(m_inTrapTriggerGameObjects)) {
    auto* body = target ? target->Get<IThrown>() : nullptr;
    if (!body) continue;
    const Vec3 start = target->GetTransform().Position();
    // The displacement leads from the body's own place to the bomb, so each one is thrown by a
    // different distance to the same spot.
    body->Thrown(start, LevelWay(start, GetTransform().Position()), 45, this);
  }
}

void Bomb::BackStateEnter() {
  TrapBase::BackStateEnter();
  if (m_isInOverview) return;
  for (const auto& target : UnhurtTargets())
    if (Layers::Has(damageCheckLayers, target->Layer())) Blast(*target);
  EffectManager::Instance().Play(SharedEffect::kBombExplosion,
                                 {.pos = GetTransform().Position() + Vec3(0, 0.1f, 0)});
  CameraController::Instance().Shake(CameraShakeDuration, CameraShakeInterval, CameraShakeIntensity, true);
  // Removal comes last, because the blast and the effects still use the trap's position and
  // settings.
  DestroyTrap(false);
}

void Bomb::Blast(SceneObject& target) {
  auto* victim = target.Get<IDamageable>();
  if (!victim) return;
  const auto& config = Config<TrapInfo_Bomb>();
  // The share is taken from the maximum health, so wounded targets lose as much as fresh ones.
  // With the default boss values, a boss of 50000 takes 3000 + 50000 * 0.2 = 13000.
  const float health = victim->MaxHP();
  const auto* unit = target.Get<EnemyController>();
  victim->GetDamage(unit && unit->IsBoss() ? config.BossDamage + health * config.BossDamageRate
                                           : config.Damage + health * config.DamageRate,
                    this);
  // With the direction brought to length 1, the shove depends on Offset alone and not on how near
  // the target was.
  const Vec3 outwards = LevelWay(GetTransform().Position(), target.GetTransform().Position()).Normalized();
  if (auto* body = target.Get<IShifted>()) body->Shifted(outwards, config.Offset, false, this);
}

}  // namespace game
