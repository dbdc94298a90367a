// A shape that others can touch and rays can hit. Its layer is its object's. What the shape looks like, the
// subclasses know; size, centre and scale may change at any time, also to 0 or below.
//
// When it begins to overlap another one, stays in it or leaves it, the components on both colliders' objects
// and on their bodies' objects are told once in each fixed step (OnContactEnter, -Stay, -Exit of Component).
// At least one of the two needs a body, and not the same one. A collider that is switched off takes no leave.
#pragma once

#include "engine/physics/ColliderTree.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"

namespace engine {

class RigidBody;

class Collider : public Component {
 public:
  // A trigger stops no falling body.
  bool IsTrigger() const { return isTrigger; }
  void SetTrigger(bool trigger) { isTrigger = trigger; }

  // Its side is told that a contact goes on only when the other one lies on these layers. All do at first; it
  // counts from its next move on.
  void HearStaysOf(int layers) { m_stayLayers = layers; }
  bool HearsStayOf(const Collider& other) const { return Layers::Has(m_stayLayers, other.m_layer); }

  // In the world, right at once after any change; empty while it is switched off.
  engine::Bounds Bounds() const;

  // Its shape in the world, on or off.
  const Shape& GetShape() const {
    Refresh();
    return m_shape;
  }

  // The body that carries it: the nearest on its object or above; none for a collider that stands for itself.
  RigidBody* Body() const;
  // The body's object, or its own without a body. It is what a trap hits when it hits a collider.
  SceneObject& BodyObject() const;

  FIELDS(Collider, isTrigger)

  void OnEnable() override;
  void OnDisable() override;
  void OnMoved() override { MarkChanged(); }
  void OnFieldsWritten() override { MarkChanged(); }

 protected:
  // The shape in the world as it is now.
  virtual Shape MakeShape() const = 0;
  // After a change that the shape depends on.
  void MarkChanged();

 private:
  friend class Physics;
  friend class RigidBody;
  friend struct PhysicsState;
  void Refresh() const;

  // What each step asks of every pair of neighbours lies together.
  bool isTrigger = false;
  bool m_waits = false;            // to be placed in the tree
  bool m_unchecked = false;        // its contacts have to be found again
  bool m_rests = false;            // some of its pairs do
  mutable bool m_stale = true;     // shape and body have to be looked up again
  mutable bool m_renewed = true;   // they differ from those that the tree knows
  mutable bool m_strayed = false;  // it has left its room or changed its body: it may have new neighbours
  int m_layer = 0;                 // whose tree has its leaf
  int m_stayLayers = Layers::kAll;
  mutable engine::Bounds m_bounds;
  mutable RigidBody* m_body = nullptr;
  SceneObject* m_object = nullptr;  // its owner while it is on, at hand for queries

  mutable Shape m_shape;
  engine::Bounds m_room;  // the tree has these: it may move within them
  ColliderTree::Leaf* m_leaf = nullptr;
};

}  // namespace engine
