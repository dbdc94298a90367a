/*
 * Holds the one state of the physics, made at first use and dropped when the world resets, and
 * hooks it into the world's phases: the solver steps first, then contacts are looked for. Changed
 * colliders wait until someone asks about one of their layers; Update then places all that wait in
 * the trees and lists the renewed ones for the next search for contacts.
 */
#include "engine/physics/PhysicsState.h"

#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

namespace engine {

namespace {
// What has moved gets so much room to move on before the tree and its neighbours have to hear of it.
constexpr float kRoom = 0.2f;

std::unique_ptr<PhysicsState> g_state;
AT_START(World::OnReset([] { g_state.reset(); }));
[[maybe_unused]] const bool g_step = World::AddPhase(World::Phase::Simulation, [] {
  PhysicsState& state = PhysicsState::Get();
  state.solver.Step();
  state.StepContacts();
});
[[maybe_unused]] const bool g_smooth =
    World::AddPhase(World::Phase::Animation, [] { PhysicsState::Get().solver.Smooth(); });
}  // namespace

PhysicsState& PhysicsState::Get() {
  if (!g_state) g_state = std::make_unique<PhysicsState>();
  return *g_state;
}

void PhysicsState::CountChange(int layers) {
  for (int layer = 0; layer < Layers::kCount; ++layer) changes[layer] += Layers::Has(layers, layer);
}

void PhysicsState::Update(int layers) {
  if (!(waitingLayers & layers)) return;
  waitingLayers = 0;
  for (Collider* collider : waiting) {
    collider->m_waits = false;
    collider->Refresh();
    const int layer = collider->m_object->Layer();
    const auto* before = collider->m_leaf;
    bool isRenewed = std::exchange(collider->m_renewed, false);
    // The first room fits exactly; later ones have 0.2 to spare on each side, so that short moves
    // stay inside and need no new search for neighbours.
    if (isRenewed && (!before || !collider->m_room.Contains(collider->m_bounds))) {
      collider->m_room = collider->m_bounds;
      if (before) collider->m_room.extents += Vec3::One() * kRoom;
      collider->m_strayed = true;
    }
    collider->m_leaf = trees[static_cast<size_t>(layer)].Place(collider->m_leaf, *collider, collider->m_room);
    ++changes[layer];
    collider->m_layer = layer;
    if (before && before != collider->m_leaf) {  // it has come from another layer
      // Raised for all layers, so that the one it left counts the change too.
      CountChange(Layers::kAll);
      collider->m_strayed = isRenewed = true;
    }
    if (!isRenewed) continue;
    // Listed once, however often it changes before the next step.
    if (!std::exchange(collider->m_unchecked, true)) unchecked.push_back(collider);
  }
  waiting.clear();
}

}  // namespace engine
