/*
 * Pulls the enemies among its unhurt targets towards itself and slows them. Place_ sizes the
 * trigger, the working range and the effect from the same TriggerRange, so they agree with each
 * other and with the circle that ShowAttackArea draws. The overview plays the effect and sound of
 * a strike without pulling anyone.
 */
#include "traps/holding/Capturer.h"

#include "enemies/EnemyController.h"
#include "enemies/behaviour/InternalBlackboardData.h"
#include "traps/TrapTools.h"
#include "traps/triggers/CylinderTriggerCreator.h"

namespace game {

REGISTER_CLASS(Capturer)
REGISTER_ASSET(TrapInfo_Capturer)

namespace {
constexpr const char* kSlowdown = "Capturer";
}  // namespace

void Capturer::Place_() {
  TrapBase::Place_();
  const float range = Config<TrapInfo_Capturer>().TriggerRange;
  trigger->ReInit(range);
  workRange->ReInit(range);
  CaptureEffect->GetTransform().SetLocalScale(Vec3::One() * (range / EffectScaleRatio));
}

void Capturer::ShowAttackArea(bool enable) {
  ShowCircleArea(*this, Config<TrapInfo_Capturer>().TriggerRange, enable);
}

void Capturer::ShowOverviewAttack() {
  TrapBase::ShowOverviewAttack();
  ShowPull();
}

void Capturer::ExecuteObjectsInDamage() {
  for (const auto& target : UnhurtTargets())
    if (auto* enemy = target->Get<EnemyController>()) Pull(*enemy);
  m_isAttack = false;
  ShowPull();
  TrapBase::ExecuteObjectsInDamage();
}

void Capturer::Pull(EnemyController& enemy) {
  const auto& config = Config<TrapInfo_Capturer>();
  OnContinueAttackEnemy(enemy.Owner());
  OnAttackEnemy(enemy.Owner());
  const Vec3 way = LevelWay(enemy.GetTransform().Position(), GetTransform().Position());
  // Whom something else slows too is drawn back by as much less, or he would never get past.
  BuffProperty& speed = enemy.InternalData().VelocityFactor;
  // The slowdown from its own last strike has to go before Value() is read, or the trap would
  // weaken its own pull. Decelerate puts it back under the same key.
  speed.RemoveBuff(kSlowdown);
  // With a LimitMass of 0.3, a mass of 0.15 halves Displacement, and a speed factor of 0.5 halves
  // it again, to a quarter. Both factors stop at 1.
  const float pull = config.Displacement * std::min(enemy.Info().Mass() / config.LimitMass, 1.0f) *
                     std::min(speed.Value(), 1.0f);
  // Limited to the distance that is left, so that nobody is pulled past the trap.
  enemy.Shifted(way.Normalized(), std::min(pull, way.Length()), false, this);
  enemy.Decelerate(1 - config.DecelerateRate, config.SlowTime, kSlowdown);
}

void Capturer::ShowPull() {
  CaptureEffect->Play();
  PlaySound(AudioType::trap_hit_capture);
}

}  // namespace game
