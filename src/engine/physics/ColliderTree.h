// Tells which colliders may lie somewhere: Bullet's tree of boxes over the bounds of all that are switched
// on.
#pragma once

#include <memory>

#include "engine/base/Math.h"

namespace engine {

class Collider;

class ColliderTree {
 public:
  ColliderTree();
  ~ColliderTree();

  struct Leaf;
  // Adds the collider, or moves its leaf. Bounds that aren't finite take it out.
  Leaf* Place(Leaf* leaf, Collider& collider, const Bounds& bounds);
  void Remove(Leaf* leaf);

  // Calls visit for each collider whose bounds may meet these.
  template <class Visit>
  void VisitNear(const Bounds& bounds, Visit&& visit) const {
    VisitNear(bounds, &visit,
              [](void* context, Collider& collider) { (*static_cast<Visit*>(context))(collider); });
  }
  // The same for bounds that move along a direction, nearest first as far as boxes tell. Visit returns up to
  // which distance others are still of interest.
  template <class Visit>
  void VisitAlong(const Bounds& bounds, Vec3 direction, float length, Visit&& visit) const {
    VisitAlong(bounds, direction, length, &visit, [](void* context, Collider& collider) -> float {
      return (*static_cast<Visit*>(context))(collider);
    });
  }

 private:
  void VisitNear(const Bounds& bounds, void* context, void (*visit)(void*, Collider&)) const;
  void VisitAlong(const Bounds& bounds, Vec3 direction, float length, void* context,
                  float (*visit)(void*, Collider&)) const;
  struct Tree;
  std::unique_ptr<Tree> m_tree;
};

}  // namespace engine
