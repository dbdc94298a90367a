#include "traps/striking/StrikingTrap.h"

#include "core/roles/IDamageable.h"
#include "engine/scene/Layers.h"

namespace game {

bool StrikingTrap::IsWall(const SceneObject& object) { return object.Layer() == Layers::Find("Wall"); }

void StrikingTrap::ExecuteObjectsInDamage() {
  for (const auto& target : UnhurtTargets()) {
    OnAttackEnemy(*target);
    if (auto* victim = target->Get<IDamageable>()) {
      BeforeHit();
      if (victim->GetDamage(GetFinalDamage(HitDamage()), this)) continue;
    } else if (!MovesAnything()) {
      continue;
    }
    if (AfterHit(*target)) HurtList.insert(target->InstanceId());
  }
  TrapBase::ExecuteObjectsInDamage();
}

}  // namespace game
