/*
 * Counts how often each target has been sprung and turns away whoever has reached MostTimes, at
 * the trigger as well as at the damage area. The count goes up in ExecuteObjectsInDamage, right
 * after the spring itself.
 */
#include "traps/pushing/SpringTrap.h"

namespace game {

bool SpringTrap::HasHadEnough(const SceneObject& target) const {
  const auto times = m_record.find(KeyOf(target));
  return times != m_record.end() && static_cast<float>(times->second) >= MostTimes();
}

bool SpringTrap::OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) {
  return CanSpring(other) && !HasHadEnough(other) && TrapBase::OnTrapTrigger(other, triggerObject, isEnter);
}

bool SpringTrap::OnTrapDamage(SceneObject& other, SceneObject& damageObject, bool isEnter) {
  return !HasHadEnough(other) && TrapBase::OnTrapDamage(other, damageObject, isEnter);
}

void SpringTrap::ExecuteObjectsInDamage() {
  for (const auto& target : Targets(m_inTrapDamageGameObjects)) {
    // CanSpring comes first, so that nobody gets into HurtList without being sprung; a failed
    // insert means that he has had his turn.
    if (!CanSpring(*target) || !HurtList.insert(KeyOf(*target)).second) continue;
    OnAttackEnemy(*target);
    Spring(*target);
    ++m_record[KeyOf(*target)];
    // Otherwise he could go on setting off the trap while he stands there.
    if (HasHadEnough(*target)) std::erase(m_inTrapTriggerGameObjects, target);
  }
  TrapBase::ExecuteObjectsInDamage();
}

}  // namespace game
