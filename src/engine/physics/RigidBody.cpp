#include "engine/physics/RigidBody.h"

#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace engine {

REGISTER_CLASS(RigidBody);

RigidBody* RigidBody::Of(const SceneObject& object) {
  for (const Transform* at = &object.GetTransform(); at; at = at->Parent())
    for (Component* component : at->Owner().Components())
      if (auto* body = component->As<RigidBody>(); body && !body->m_gone) return body;
  return nullptr;
}

void RigidBody::SetKinematic(bool kinematic) { isKinematic = kinematic; }

void RigidBody::OnCreate() {
  for (Collider* collider : Owner().GetAllInChildren<Collider>(true)) collider->MarkChanged();
}

void RigidBody::OnDestroy() {
  m_gone = true;
  for (Collider* collider : Owner().GetAllInChildren<Collider>(true)) collider->MarkChanged();
}

}  // namespace engine
