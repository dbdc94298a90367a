/*
 * Turns creation, enabling, activation and destruction into hook calls, made through Guarded so
 * that a throwing hook doesn't stop the rest. Awaken, SetEnabled and End all go through
 * UpdateRunning, which compares the wanted state with m_running and calls OnEnable or OnDisable
 * only on a difference.
 */
#include "engine/scene/Component.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/WorldState.h"

namespace engine {

Belonging::Belonging(Component* owner) {
  // Goes to the front of the list, so End lets go of the latest one first.
  if (owner) m_next = std::exchange(owner->m_belongings, this);
}

void Component::ThrowDestroyed() const { throw DestroyedError(m_class->shortName + " has been destroyed"); }

bool Component::IsActiveAndEnabled() const { return m_enabled && IsAlive() && m_owner->IsActive(); }

void Component::SetEnabled(bool enabled) {
  if (m_enabled == enabled) return;
  m_enabled = enabled;
  if (m_created && IsAlive() && m_owner->IsActive()) UpdateRunning();
}

void Component::UpdateRunning() {
  const bool running = m_enabled && m_created && !m_ended && m_owner->IsActive();
  if (running == m_running) return;
  // Set before the hook runs, so a hook that calls SetEnabled compares with the new state.
  m_running = running;
  if (!running) {
    detail::Guarded(*this, "OnDisable", [this] { OnDisable(); });
    return;
  }
  if (!m_started && (m_class->hooks & kStart)) detail::TheState().starts.push_back(this);
  detail::Guarded(*this, "OnEnable", [this] { OnEnable(); });
}

void Component::End() {
  UpdateRunning();
  if (std::exchange(m_ended, true)) return;
  if (m_created) detail::Guarded(*this, "OnDestroy", [this] { OnDestroy(); });
  for (Belonging* one = m_belongings; one; one = one->m_next) one->LetGo();
}

void Component::Awaken() {
  if (!m_created) {
    m_created = true;
    detail::Guarded(*this, "OnCreate", [this] { OnCreate(); });
  }
  // Asked anew, since OnCreate may have deactivated the object.
  if (IsAlive() && m_owner->IsActive()) UpdateRunning();
}

RoutineHandle Component::StartRoutine(Routine routine) { return Owner().StartRoutine(std::move(routine)); }

void Component::StopAllRoutines() { Owner().StopAllRoutines(); }

}  // namespace engine
