/*
 * Hurts the enemies it finds in the first steps of a strike and holds at its jaws those who can be
 * locked. Snap notes each of them in m_enemyList with the place he stood on. The end of his lock,
 * the way back, an upgrade or the trap's destruction takes him off the list and moves him there
 * again, whichever comes first, so he is set back once.
 */
#include "traps/holding/TrapCilp.h"

#include "enemies/EnemyController.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "traps/TrapTools.h"

namespace game {

REGISTER_CLASS(TrapCilp)
REGISTER_ASSET(TrapInfo_TrapCilp)

bool TrapCilp::OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) {
  if (const auto* enemy = other.Get<EnemyController>(); isEnter && enemy && enemy->IsShooting()) return false;
  return TrapBase::OnTrapTrigger(other, triggerObject, isEnter);
}

void TrapCilp::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  m_frame = 0;
  PlaySound(AudioType::trap_hit_clip);
}

void TrapCilp::ExecuteObjectsInDamage() {
  constexpr int kDamageFrame = 5;  // from this step on it is shut
  // ForwardStateEnter sets the count to 0, so steps 1 to 4 of a strike can catch, and whoever
  // comes in from step 5 on is left alone.
  if (++m_frame < kDamageFrame)
    for (const auto& target : UnhurtTargets())
      if (auto* enemy = target->Get<EnemyController>()) Snap(*enemy);
  TrapBase::ExecuteObjectsInDamage();
}

void TrapCilp::Snap(EnemyController& enemy) {
  // Entered before the early returns below, so that he counts as hurt in this strike even if he
  // isn't held.
  HurtList.insert(enemy.Owner().InstanceId());
  OnAttackEnemy(enemy.Owner());
  if (enemy.GetDamage(GetFinalDamage(Info->Damage), this) || enemy.IsShooting()) return;
  // The lock can outlast the trap, so the callback tests its reference before it uses it. The
  // enemy's pointer is only compared with the list.
  const auto onLockCompleted = [self = Ref(this), caught = &enemy] {
    if (self) self->OnLockCompleted(caught);
  };
  if (!enemy.Locked(Info->AttackDuration, onLockCompleted)) return;
  enemy.Stun(Info->AttackDuration);
  // His place has to be noted before the tween starts to move him to the jaws.
  m_enemyList.push_back({&enemy, enemy.GetTransform().Position()});
  DoTranslate(enemy.GetTransform(), jaws->Position(), 0.2f).SetIsFixedUpdate(true);
}

void TrapCilp::SetBack(const Prisoner& prisoner) {
  if (prisoner.Enemy && !prisoner.Enemy->IsDead())
    DoTranslate(prisoner.Enemy->GetTransform(), OnWalkingHeight(prisoner.OriginPos), 0.15f)
        .SetIsFixedUpdate(true);
}

// Their locks run out by themselves.
void TrapCilp::BackStateEnter() {
  TrapBase::BackStateEnter();
  for (const Prisoner& prisoner : std::exchange(m_enemyList, {})) SetBack(prisoner);
}

void TrapCilp::OnLockCompleted(const EnemyController* enemy) {
  const auto found =
      std::ranges::find_if(m_enemyList, [&](const Prisoner& prisoner) { return prisoner.Enemy == enemy; });
  if (found == m_enemyList.end()) return;
  SetBack(*found);
  m_enemyList.erase(found);
}

void TrapCilp::ReleaseAll() {
  // The list is emptied before the loop, so if Unlocked leads to OnLockCompleted, that finds
  // nothing and can't erase under the loop or set him back twice.
  for (const Prisoner& prisoner : std::exchange(m_enemyList, {})) {
    if (!prisoner.Enemy) continue;
    prisoner.Enemy->UnStun();
    prisoner.Enemy->Unlocked();
    SetBack(prisoner);
  }
}

void TrapCilp::OnDestroy() {
  ReleaseAll();
  TrapBase::OnDestroy();
}

}  // namespace game
