/*
 * Moves the chick through its chase, dash and peck, with the effects that go with them. Attack
 * fixes its start and direction when it begins, then follows that line by time, so the target
 * can't bend the dash by moving. One peck falls on the way, and the chick runs on past it.
 */
#include "enemies/allies/ChickenNodes.h"

#include "enemies/EnemyAnimator.h"
#include "enemies/UnitEffects.h"
#include "engine/base/Random.h"
#include "fx/effects/SharedEffects.h"
#include "fx/sound/AudioManager.h"

namespace game::Enemy::Chicken {

BT::Status FollowAttackTarget::Execute() {
  constexpr int kChickRush = 1073;
  if (Fighter::FollowAttackTarget::Execute() == FAILURE) return FAILURE;
  if (Flat(Data().Velocity) == Vec3()) return SUCCESS;  // before a wall
  const auto prolong = [](EnemyController&, EffectBase& wake) {
    wake.isFollowRotation = true;
    // Each tick of the chase gives the wake another 0.2 seconds, so it ends by itself soon after
    // the chase does and nobody has to stop it.
    wake.SetDuration(0.2f, true);
  };
  if (EffectBase* wake = m_effect.Effect())
    prolong(Unit(), *wake);
  else
    m_effect = UnitEffects::Attach(Unit(), kChickRush, Unit().Center(), {}, prolong);
  return SUCCESS;
}

BT::Status Draging::Execute() {
  constexpr int kDragAura = 1072;
  // Only the first tick of a drag makes a glow; Terminate stops it.
  if (Own().IsDraging && !IsRunning())
    m_effect = UnitEffects::Attach(Unit(), kDragAura, Body().Position(), {}, UnitEffects::TurnWithUnit);
  return Fighter::Draging::Execute();
}

void Attack::Initialize() {
  const EnemyController* target = Own().AttackTarget;
  if (!target) return;
  const Vec3 way = target->GetTransform().Position() - Body().Position();
  m_dir = way.Normalized();
  m_dir.y = 0;
  m_timer = 0;
  m_startPos = Body().Position();
  m_isAttacked = false;
  // The way to the target plus the overshoot, divided by the speed: a target 1 away, with both
  // inertia values at 1, gives 2 seconds.
  m_duration = (Own().Chicken->InertiaIntensity + way.Length()) / Own().Chicken->InertiaVelocity;
  AudioManager::Instance().PlayAudio(AudioType::chick_skill_rush);
  if (Random::Value() > 0.33f) AudioManager::Instance().PlayAudio(AudioType::chick_effect_crow_2);
}

BT::Status Attack::Execute() {
  const ChickenController& chicken = *Own().Chicken;
  Data().Animator->Play("Run", true, false);
  const float progress = Clamp01((m_timer += Time::Delta()) / m_duration);
  const float length = chicken.InertiaIntensity + chicken.DashRange;
  // The speed that brings it to its due point in one fixed step. As it is worked out from where
  // the body is now, a chick pushed off the line comes back to it.
  Data().Velocity = (m_startPos + m_dir * (length * progress) - Body().Position()) / Time::FixedDelta();
  Body().SetForward(m_dir);
  // With DashRange and InertiaIntensity both 1 the dash is 2 long, and the peck falls after 0.4 of
  // it, at 0.8. The flag is set last, so it stays open while there is no target.
  if (progress > 0.8f * chicken.DashRange / length && Own().AttackTarget &&
      !std::exchange(m_isAttacked, true))
    Peck(*Own().AttackTarget);
  return progress < 0.99f ? RUNNING : SUCCESS;
}

void Attack::Peck(EnemyController& target) {
  const ChickenController& chicken = *Own().Chicken;
  const float share = target.IsBoss() ? chicken.BossDamageRate : chicken.DamageRate;
  // The share is of full health, not of what is left: a damage of 5 and a rate of 0.1 take 15 from
  // a victim with 100.
  target.GetDamage(chicken.Info().Damage + share * target.Info().Health, &Unit());
  target.Shifted(m_dir, chicken.AttackDisplacement, false, &Unit());
  target.Decelerate(0.4f, 0.5f, "ChickenAttack");
  UnitEffects::PlayAt(SharedEffect::kSmallImpact, target.Center());
  AudioManager::Instance().PlayAudio(AudioType::chick_hit_peck);
}

void AttackJump::Initialize() {
  m_timer = 0;
  Data().Animator->SwitchTo("Jump", "JumpSpeed", DURATION, true);
}

BT::Status AttackJump::Execute() {
  m_timer += Time::Delta();
  if (!Own().AttackTarget) return FAILURE;
  Body().SetForward(Fighter::LevelDirection(Body(), Own().AttackTarget->GetTransform().Position()));
  return m_timer > DURATION ? FAILURE : RUNNING;
}

}  // namespace game::Enemy::Chicken
