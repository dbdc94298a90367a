// What the physics knows of the world, shared by the sources of this folder only.
#pragma once

#include <vector>

#include "engine/physics/BodySolver.h"
#include "engine/physics/ColliderTree.h"
#include "engine/scene/Layers.h"

namespace engine {

struct Contact {
  Collider* first;  // the one that was made earlier
  Collider* second;
  uint64_t order;  // contacts are told in order of creation of the first, then of the second
};

struct PhysicsState {
  ColliderTree tree;
  BodySolver solver{*this};
  std::vector<Collider*> waiting;    // to be placed in the tree
  std::vector<Collider*> unchecked;  // may have new contacts, or have lost some
  std::vector<Contact> contacts;     // of the last step, in order
  int ignored[Layers::kCount] = {};  // for each layer a mask of those that it has no contacts with

  static PhysicsState& Get();
  // Brings the tree up to date, so that queries see the world as it is now.
  void Update();
  // Finds the contacts of this step and tells all who listen.
  void StepContacts();
};

}  // namespace engine
