/*
 * Answers questions about the colliders from the trees in PhysicsState, which are first brought up
 * to date for the layers in question. The trees offer candidates, the exact test of the shapes
 * decides, and what passes is sorted straight into the caller's array. The calls for a single hit
 * are those for many with an array of one.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsState.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// Keeps the first items in order, as many as there is room for.
template <class T, class Before>
void Keep(std::span<T> items, size_t& count, const T& item, Before&& before) {
  // When full, an item must come before the last one, which then drops out: with room for three, 1
  // 3 5 and a new 2 become 1 2 3. An array without room takes nothing.
  if (count == items.size()) {
    if (count == 0 || !before(item, items[count - 1])) return;
    --count;
  }
  size_t at = count++;
  for (; at > 0 && before(item, items[at - 1]); --at) items[at] = items[at - 1];
  items[at] = item;
}

bool IsNearer(const RayHit& a, const RayHit& b) {
  // Equal distances are told apart by id, so the answer doesn't hang on the order in which the
  // trees are visited.
  if (a.distance != b.distance) return a.distance < b.distance;
  return a.collider->InstanceId() < b.collider->InstanceId();
}

// Collects what meet finds when it is called with each collider on the way.
template <class Meet>
size_t CollectAlong(const Bounds& bounds, Vec3 direction, std::span<RayHit> hits, float length, int layers,
                    Meet&& meet) {
  PhysicsState& state = PhysicsState::Get();
  state.Update(layers);
  size_t count = 0;
  // The visitor below reads the last item of the array, so there must be one.
  if (hits.empty()) return 0;
  state.VisitAlong(bounds, direction, length, layers, [&](Collider& collider) {
    Meeting meeting;
    if (meet(collider, length, meeting)) {
      const RayHit hit{&collider, meeting.distance, meeting.point, meeting.normal};
      Keep(hits, count, hit, IsNearer);
      // Once the array is full, what lies beyond its last hit can't get in, so the rest of the
      // search gets shorter.
      if (count == hits.size()) length = hits.back().distance;
    }
    return length;
  });
  return count;
}

}  // namespace

size_t Physics::RaycastAll(Vec3 start, Vec3 direction, std::span<RayHit> hits, float length, int layers) {
  direction = direction.Normalized();
  if (direction.LengthSquared() == 0) return 0;
  return CollectAlong({start, {}}, direction, hits, length, layers,
                      [&](Collider& collider, float within, Meeting& meeting) {
                        return CastRay(start, direction, within, collider.m_shape, meeting);
                      });
}

size_t Physics::SweepAll(const Shape& shape, Vec3 direction, std::span<RayHit> hits, float length,
                         int layers) {
  direction = direction.Normalized();
  // A zero direction goes on, unlike for rays: what the shape overlaps where it stands is still
  // hit.
  return CollectAlong(shape.GetBounds(), direction, hits, length, layers,
                      [&](Collider& collider, float within, Meeting& meeting) {
                        return engine::Sweep(shape, direction, within, collider.m_shape, meeting);
                      });
}

RayHit Physics::Raycast(Vec3 start, Vec3 direction, float length, int layers) {
  RayHit hit;
  RaycastAll(start, direction, {&hit, 1}, length, layers);
  return hit;
}

RayHit Physics::Sweep(const Shape& shape, Vec3 direction, float length, int layers) {
  RayHit hit;
  SweepAll(shape, direction, {&hit, 1}, length, layers);
  return hit;
}

size_t Physics::Overlaps(const Shape& shape, std::span<Collider*> found, int layers) {
  PhysicsState& state = PhysicsState::Get();
  state.Update(layers);
  size_t count = 0;
  state.VisitNear(shape.GetBounds(), layers, [&](Collider& collider) {
    if (Overlap(shape, collider.m_shape))
      Keep(found, count, &collider,
           [](Collider* a, Collider* b) { return a->InstanceId() < b->InstanceId(); });
  });
  return count;
}

unsigned Physics::Changes(int layers) {
  PhysicsState& state = PhysicsState::Get();
  state.Update(layers);
  unsigned changes = 0;
  // Takes the lowest set bit each time: 10 stands for layers 1 and 3, and 10 & 9 leaves 8.
  for (auto left = static_cast<unsigned>(layers); left != 0; left &= left - 1)
    changes += state.changes[std::countr_zero(left)];
  return changes;
}

void Physics::IgnoreContacts(int layer, int otherLayer) {
  PhysicsState& state = PhysicsState::Get();
  // Noted both ways, since the search for contacts reads the mask of one side only.
  state.ignored[layer & 31] |= Layers::Mask(otherLayer);
  state.ignored[otherLayer & 31] |= Layers::Mask(layer);
}

}  // namespace engine
