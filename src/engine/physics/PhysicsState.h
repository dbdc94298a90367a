// What the physics knows of the world, shared by the sources of this folder only.
#pragma once

#include <array>
#include <bit>
#include <vector>

#include "engine/physics/BodySolver.h"
#include "engine/physics/ColliderTree.h"
#include "engine/scene/Layers.h"

namespace engine {

// Two colliders so near each other that a small move may bring them together.
struct Pair {
  Collider* first;  // the one that was made earlier
  Collider* second;
  uint64_t order;  // contacts are told in order of creation of the first, then of the second
  bool touches;    // as of the last step
};

struct PhysicsState {
  // By layer, since most who ask look for few layers.
  std::array<ColliderTree, Layers::kCount> trees;
  BodySolver solver{*this};
  std::vector<Collider*> waiting;         // to be placed in the trees
  int waitingLayers = 0;                  // that they may come to or leave
  std::vector<Collider*> unchecked;       // may have new contacts, or have lost some
  std::vector<Pair> pairs;                // in order
  std::vector<Pair> resting;              // neither moves nor hears that they still touch: left alone
  int ignored[Layers::kCount] = {};       // for each layer a mask of those that it has no contacts with
  unsigned changes[Layers::kCount] = {};  // for each layer how often a collider came, moved or went

  static PhysicsState& Get();
  // As in ColliderTree, for all colliders on these layers.
  template <class Visit>
  void VisitNear(const Bounds& bounds, int layers, Visit&& visit) const {
    for (auto left = static_cast<unsigned>(layers); left != 0; left &= left - 1)
      trees[static_cast<size_t>(std::countr_zero(left))].VisitNear(
          bounds, [&](Collider& collider) { visit(collider); });
  }
  template <class Visit>
  void VisitAlong(const Bounds& bounds, Vec3 direction, float length, int layers, Visit&& visit) const {
    for (auto left = static_cast<unsigned>(layers); left != 0; left &= left - 1)
      trees[static_cast<size_t>(std::countr_zero(left))].VisitAlong(
          bounds, direction, length,
          [&](Collider& collider) { return length = std::min(length, visit(collider)); });
  }
  void CountChange(int layers);
  // Brings the trees of these layers up to date, so that queries see the world as it is now.
  void Update(int layers = Layers::kAll);
  // Finds the contacts of this step and tells all who listen.
  void StepContacts();

 private:
  void WakePairs();
  void FindPairs();
  bool Touch(const Collider& a, const Collider& b) const;
};

}  // namespace engine
