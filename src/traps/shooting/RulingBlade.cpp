/*
 * Turns reported losses into blade shadows, one for each snip. RulingAttackCommand queues a loss,
 * OnFrame starts the attack once the blades are ready, and ForwardStateEnter takes the oldest loss
 * and shoots. BackStateExit makes it ready for the next.
 */
#include "traps/shooting/RulingBlade.h"

#include "config/AudioType.h"
#include "traps/TrapAnimatorController.h"

namespace game {

REGISTER_CLASS(RulingBlade)
REGISTER_ASSET(TrapInfo_RulingBlade)

void RulingBlade::Place_() {
  TrapBase::Place_();
  m_isReady = true;
}

void RulingBlade::RulingAttackCommand(float rawDamage) {
  // A full queue drops the new loss: with a limit of 3, a fourth is ignored.
  if (std::ssize(m_damageCache) < Config<TrapInfo_RulingBlade>().AttackCacheLimit)
    m_damageCache.push_back(rawDamage);
}

void RulingBlade::OnFrame() {
  if (!m_isReady || m_damageCache.empty()) return;
  controller->SetDelay();
  controller->Attack();
  m_isAttack = m_isReady = false;
}

void RulingBlade::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  ChopLightEffect->Play();
  SparkEffect->Play();
  if (m_isInOverview) return Shoot(0);
  if (m_processController) m_processController->OnAttack();
  if (m_damageCache.empty()) return;
  const float loss = m_damageCache.front();
  m_damageCache.pop_front();
  // With a Damage of 20, a loss of 100 and a converter of 0.5, the shadow gets 70.
  Shoot(Info->Damage + loss * Config<TrapInfo_RulingBlade>().DamageConverter);
}

void RulingBlade::Shoot(float damage) {
  const auto& config = Config<TrapInfo_RulingBlade>();
  KeepInTheAir(ThrowDart("Traps/Widget/BladeShadow-Lv{0}.prefab", config.LifeTime, damage),
               static_cast<float>(config.BulletLimit));
  PlaySound(AudioType::trap_hit_blade);
}

void RulingBlade::BackStateExit() {
  TrapBase::BackStateExit();
  m_isReady = true;
}

}  // namespace game
