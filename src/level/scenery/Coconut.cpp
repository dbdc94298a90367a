/*
 * A coconut can hit only while its movement runs, because the movement's start and stop events
 * switch its collider on and off. A hit damages and flattens whatever supports that. If the target
 * also has a head to sit on, the coconut stops, hangs itself there and is destroyed once the
 * wearer is dead.
 */
#include "level/scenery/Coconut.h"

#include "enemies/EnemyController.h"
#include "engine/physics/Collider.h"

namespace game {

REGISTER_CLASS(Coconut)

void Coconut::OnCreate() {
  m_movement = GetComponent<AMovement>();
  Collider* shell = GetComponent<Collider>();
  shell->SetEnabled(false);
  m_movement->OnStartMove.Add([shell] { shell->SetEnabled(true); });
  m_movement->OnStopMove.Add([shell] { shell->SetEnabled(false); });
}

void Coconut::OnFrame() {
  if (m_controller && m_controller->IsDead()) Destroy(&Owner());
}

void Coconut::OnContactEnter(Collider&, Collider& other) {
  if (!m_movement || !m_movement->IsMoving()) return;
  if (auto* victim = other.GetComponent<IDamageable>()) victim->GetDamage(damage, this);
  if (auto* body = other.GetComponent<IDeformedable>()) body->Deform({1, 0.3f, 1}, stunDuration);
  Transform* head = other.Owner().Tag() == "Player" ? other.GetTransform().FindDeep("HeadTopRoot") : nullptr;
  // Without a head to land on it moves on, and may hit others.
  if (!head) return;
  m_controller = other.GetComponent<EnemyController>();
  // This also switches the shell off, through the listener from OnCreate.
  m_movement->StopMove();
  GetTransform().SetParent(head);
  GetTransform().SetLocalPosition(Vec3());
  GetTransform().SetLocalRotation(Quat());
}

}  // namespace game
