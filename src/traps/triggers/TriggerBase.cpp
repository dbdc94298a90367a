/*
 * Turns contacts into reports to the trap. m_colliders holds the targets inside: OnContactEnter
 * adds them, OnFixedStep reports them again in each step, and one who leaves, is switched off or
 * is destroyed drops out with an exit report. isDamageTrigger decides whether the trap hears of
 * damage or of a trigger.
 */
#include "traps/triggers/TriggerBase.h"

#include "engine/physics/Collider.h"
#include "traps/TrapBase.h"

namespace game {

REGISTER_CLASS(StaticColliderTrigger)

Vec3 TriggerBase::LocalSize(const Transform& place, Vec3 size) {
  const Vec3 scale = place.WorldScale();  // negative on a mirrored trap
  // A scale of 2 turns a world size of 3 into 1.5, and so does -2; a scale of 0 gives 0 instead of
  // a division by zero.
  const auto along = [](float length, float by) { return by == 0 ? 0 : length / std::abs(by); };
  return {along(size.x, scale.x), along(size.y, scale.y), along(size.z, scale.z)};
}

void TriggerBase::OnCreate() {
  m_trapBase = GetComponentInParents<TrapBase>();
  if (m_trapBase) m_trapBase->Triggers.emplace_back(this);
  for (Collider* collider : Owner().GetAll<Collider>()) collider->SetTrigger(true);
}

void TriggerBase::OnContactEnter(Collider&, Collider& other) {
  // One who enters while Active is false isn't listed, so he goes unnoticed until he enters again.
  if (!Active || !m_trapBase || !m_trapBase->IsTarget(other.Owner(), isDamageTrigger)) return;
  if (std::find(m_colliders.begin(), m_colliders.end(), &other) == m_colliders.end())
    m_colliders.emplace_back(&other);
  Report(other.Owner(), true);
}

void TriggerBase::OnContactExit(Collider&, Collider& other) {
  if (std::erase(m_colliders, &other)) ReportExit(&other.Owner());
}

// A collider that is switched off or destroyed takes no leave.
void TriggerBase::OnFixedStep() {
  // It counts down so that erasing an entry doesn't make it skip another.
  for (size_t i = m_colliders.size(); i-- > 0;) {
    const Ref<Collider> collider = m_colliders[i];
    if (collider && collider->IsActiveAndEnabled()) {
      Report(collider->Owner(), false);
    } else {
      m_colliders.erase(m_colliders.begin() + static_cast<ptrdiff_t>(i));
      // A destroyed collider has no owner left to name, so the trap gets null.
      ReportExit(collider ? &collider->Owner() : nullptr);
    }
  }
}

// Nor does an area that is switched off hear who leaves it.
void TriggerBase::OnDisable() {
  for (const auto& collider : std::exchange(m_colliders, {}))
    if (m_trapBase && !m_trapBase->IsDestroy()) ReportExit(collider ? &collider->Owner() : nullptr);
}

void TriggerBase::Report(SceneObject& other, bool isEnter) {
  // Entries and stays are held back while the trap moves, but exits still go through. One who came
  // in meanwhile is listed all the same, and is reported as staying once the trap stands.
  if (m_trapBase->IsMoving || m_trapBase->IsDestroy()) return;
  if (isDamageTrigger)
    m_trapBase->OnTrapDamage(other, Owner(), isEnter);
  else
    m_trapBase->OnTrapTrigger(other, Owner(), isEnter);
}

void TriggerBase::ReportExit(SceneObject* other) {
  if (isDamageTrigger)
    m_trapBase->OnTrapDamageExit(other, Owner());
  else
    m_trapBase->OnTrapTriggerExit(other, Owner());
}

}  // namespace game
