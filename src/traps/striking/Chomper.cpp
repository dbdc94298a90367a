/*
 * Bites on touch when both of its clocks have run below 0. OnFixedStep counts them down, and
 * OnTrapDamage sets them anew.
 */
#include "traps/striking/Chomper.h"

#include "enemies/EnemyController.h"
#include "engine/scene/Time.h"

namespace game {

REGISTER_CLASS(Chomper)
REGISTER_ASSET(TrapInfo_Chomper)

void Chomper::OnFixedStep() {
  TrapBase::OnFixedStep();
  if (m_waitTime >= 0) m_waitTime -= Time::Delta();
  if (m_eatTime < 0) return;
  m_eatTime -= Time::Delta();
  if (m_eatTime < 0) Eat->Stop();
}

bool Chomper::OnTrapDamage(SceneObject& other, SceneObject& damageObject, bool isEnter) {
  auto* enemy = CanBite() ? other.Get<EnemyController>() : nullptr;
  if (!enemy) return false;
  Catch->Play();
  OnAttackEnemy(other);
  // He stood there already when it had done chewing: it is seen to snap all the same.
  if (m_isWaitTrigger) m_isContinuousAttack = true;
  m_waitTime = Info->WaitTime;
  if (enemy->Info().Type == EnemyType::Normal) {
    Eat->Play();
    // Read before the damage lowers it: 150 health at a Damage of 50 means 3 seconds of chewing. A
    // Damage of 0 avoids the division and ends the chewing at the next step.
    m_eatTime = Info->Damage > 0 ? enemy->CurrHP() / Info->Damage : 0;
    enemy->GetDamage(GetFinalDamage(Config<TrapInfo_Chomper>().KillDamage), this);
  } else {
    enemy->GetDamage(GetFinalDamage(Info->Damage), this);
  }
  return TrapBase::OnTrapDamage(other, damageObject, isEnter);
}

}  // namespace game
