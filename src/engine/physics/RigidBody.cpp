/*
 * Keeps a body's settings and velocities and tells the solver when it starts or stops falling.
 * When a body comes or goes, the colliders on its object and below are marked, so that they look
 * for their body anew; Of gives them the nearest one upwards.
 */
#include "engine/physics/RigidBody.h"

#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsState.h"
#include "engine/scene/SceneObject.h"

namespace engine {

REGISTER_CLASS(RigidBody);

RigidBody* RigidBody::Of(const SceneObject& object) {
  for (const Transform* at = &object.GetTransform(); at; at = at->Parent())
    for (Component* component : at->Owner().Components())
      if (auto* body = component->As<RigidBody>(); body && !body->m_isGone) return body;
  return nullptr;
}

void RigidBody::SetKinematic(bool kinematic) {
  isKinematic = kinematic;
  if (kinematic) m_velocity = m_angularVelocity = {};
  UpdateFalling();
}

void RigidBody::SetMass(float value) {
  if (value > 0) mass = value;
}

void RigidBody::SetVelocity(Vec3 velocity) {
  if (!isKinematic) m_velocity = velocity;
}

void RigidBody::SetAngularVelocity(Vec3 velocity) {
  if (!isKinematic) m_angularVelocity = velocity;
}

void RigidBody::AddExplosion(float impulse, Vec3 center, float radius) {
  const Vec3 way = GetTransform().Position() - center;
  // Radius 4 and distance 1 leave 0.75 of the impulse; beyond the radius the share is held at 0.
  const float share = radius > 0 ? std::max(1 - way.Length() / radius, 0.0f) : 1;
  const Vec3 direction = way.Normalized();
  AddImpulse((direction.LengthSquared() > 0 ? direction : Vec3::Up()) * (impulse * share));
}

void RigidBody::OnCreate() {
  // This way round it catches NaN too. AddImpulse divides by the mass.
  if (!(mass > 0)) mass = 1;
  MarkColliders();
}

void RigidBody::OnEnable() {
  m_isOn = true;
  UpdateFalling();
}

void RigidBody::OnDisable() {
  m_isOn = false;
  UpdateFalling();
}

void RigidBody::OnDestroy() {
  // Set before the marking, so that Of passes this body over from now on.
  m_isGone = true;
  MarkColliders();
}

// They have to look up their body again.
void RigidBody::MarkColliders() {
  for (Collider* collider : Owner().GetAllInChildren<Collider>(true)) collider->MarkChanged();
}

void RigidBody::UpdateFalling() {
  const bool isFalling = m_isOn && !isKinematic;
  // The solver hears of changes only, so Add and Remove take turns.
  if (isFalling == m_isFalling) return;
  m_isFalling = isFalling;
  BodySolver& solver = PhysicsState::Get().solver;
  isFalling ? solver.Add(*this) : solver.Remove(*this);
}

}  // namespace engine
