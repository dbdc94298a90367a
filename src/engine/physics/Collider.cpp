/*
 * Caches a collider's world shape, bounds and body. A change only marks them stale and, while the
 * collider is on, queues it in PhysicsState; the next getter looks them up again through Refresh.
 * Switching off takes it out of the tree and the shared lists.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/PhysicsState.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/SceneObject.h"

namespace engine {

Bounds Collider::Bounds() const {
  if (!IsActiveAndEnabled()) return {};
  Refresh();
  return m_bounds;
}

RigidBody* Collider::Body() const {
  Refresh();
  return m_body;
}

SceneObject& Collider::BodyObject() const {
  const RigidBody* body = Body();
  return body ? body->Owner() : Owner();
}

void Collider::Refresh() const {
  if (!m_stale) return;
  m_stale = false;
  RigidBody* body = RigidBody::Of(Owner());
  const Shape shape = MakeShape();
  if (body == m_body && shape.IsSameAs(m_shape)) return;
  // Or-ed, so a later refresh with the same body doesn't lose an earlier change.
  m_strayed |= body != m_body;
  m_body = body;
  m_shape = shape;
  m_bounds = shape.GetBounds();
  m_renewed = true;
}

void Collider::MarkChanged() {
  m_stale = true;
  if (!m_object) return;
  PhysicsState& state = PhysicsState::Get();
  // The leaf may still lie in the old layer's tree, so both count.
  state.waitingLayers |= Layers::Mask(m_layer) | Layers::Mask(m_object->Layer());
  if (!std::exchange(m_waits, true)) state.waiting.push_back(this);
}

void Collider::OnEnable() {
  m_object = &Owner();
  // It has no leaf yet and needs one even if its shape is the same as before.
  m_renewed = true;
  MarkChanged();
}

void Collider::OnDisable() {
  PhysicsState& state = PhysicsState::Get();
  state.CountChange(m_waits ? Layers::kAll : Layers::Mask(m_object->Layer()));  // it may be on a new layer
  m_object = nullptr;
  // A leaf knows its home tree, and null is ignored.
  state.trees[0].Remove(std::exchange(m_leaf, nullptr));  // whichever it lies in
  if (std::exchange(m_waits, false)) std::erase(state.waiting, this);
  if (std::exchange(m_unchecked, false)) std::erase(state.unchecked, this);
  for (auto* pairs : {&state.pairs, &state.resting})
    std::erase_if(*pairs, [this](const Pair& p) { return p.first == this || p.second == this; });
}

}  // namespace engine
