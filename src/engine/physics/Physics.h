// Questions to the world: what does a ray hit, what lies in an area. They report triggers too, but nothing
// that is switched off, and see whatever was moved or made earlier in the same frame.
//
//   const int walls = Layers::Mask({"Wall"});
//   if (const RayHit hit = Physics::Raycast(position, forward, 5, walls)) length = hit.distance;
//   const size_t count = Physics::SweepAll(Shape::Ball(position, radius), Vec3::Up(), hits, 2 * radius);
#pragma once

#include <limits>
#include <span>

#include "engine/physics/Shape.h"
#include "engine/scene/Layers.h"

namespace engine {

class Collider;

struct RayHit {
  Collider* collider = nullptr;  // none when nothing was hit
  float distance = 0;
  Vec3 point;
  Vec3 normal;  // of what was hit
  explicit operator bool() const { return collider; }
};

class Physics {
 public:
  static constexpr float kEndless = std::numeric_limits<float>::infinity();

  // Directions may have any length but 0. A collider that contains the start isn't hit.
  static RayHit Raycast(Vec3 start, Vec3 direction, float length = kEndless, int layers = Layers::kAll);
  // The shape moved along the direction. What it overlaps at the start is hit at distance 0.
  static RayHit Sweep(const Shape& shape, Vec3 direction, float length = kEndless, int layers = Layers::kAll);

  // These fill the caller's array, nearest first, and return how many there are. When it is too small for
  // all, the nearest are in it.
  static size_t RaycastAll(Vec3 start, Vec3 direction, std::span<RayHit> hits, float length = kEndless,
                           int layers = Layers::kAll);
  static size_t SweepAll(const Shape& shape, Vec3 direction, std::span<RayHit> hits, float length = kEndless,
                         int layers = Layers::kAll);
  // Whatever overlaps the shape, in order of creation.
  static size_t Overlaps(const Shape& shape, std::span<Collider*> found, int layers = Layers::kAll);

  // Grows whenever a collider on these layers comes, moves or goes: until then, what queries found there
  // holds.
  static unsigned Changes(int layers);

  // Colliders on the two layers have no contacts with each other, and fall through each other. To be said
  // before they meet.
  static void IgnoreContacts(int layer, int otherLayer);
};

}  // namespace engine
