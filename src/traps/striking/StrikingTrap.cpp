/*
 * Goes through the targets not yet hit in this strike, damages those that can be hurt and leaves
 * the rest to AfterHit, whose answer decides who joins HurtList.
 */
#include "traps/striking/StrikingTrap.h"

#include "core/roles/IDamageable.h"

namespace game {

void StrikingTrap::ExecuteObjectsInDamage() {
  for (const auto& target : UnhurtTargets()) {
    OnAttackEnemy(*target);
    if (auto* victim = target->Get<IDamageable>()) {
      BeforeHit();
      // True means that the victim has fallen, so he gets no AfterHit and no place on HurtList.
      if (victim->GetDamage(GetFinalDamage(HitDamage()), this)) continue;
    } else if (!MovesAnything()) {
      continue;
    }
    if (AfterHit(*target)) HurtList.insert(target->InstanceId());
  }
  TrapBase::ExecuteObjectsInDamage();
}

}  // namespace game
