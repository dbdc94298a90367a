/*
 * Turns an overlap of colliders into a displacement seen from above and hands it back; nothing is
 * moved here. For a box wall the number of the body's corners inside it chooses the way out, and
 * the answer doesn't depend on the time step. Other walls and capsules count as circles, which are
 * pushed apart a little in each fixed step.
 */
#include "core/CollisionCalcalator.h"

#include "core/GameFunction.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/scene/Time.h"

namespace game::CollisionCalcalator {

namespace {

// Seen from above: x and z.
Vec2 Flat(Vec3 v) { return {v.x, v.z}; }
Vec3 Upright(Vec2 v) { return {v.x, 0, v.y}; }

// The extents are half sizes, and y holds the world's z.
struct Footprint {
  Vec2 center, extents;
  Vec2 Corner(int sideX, int sideZ) const {
    return center + extents * Vec2{static_cast<float>(sideX), static_cast<float>(sideZ)};
  }
  bool Contains(Vec2 point) const { return GameFunction::IsInRect(point, center, extents * 2); }
};

Vec3 GradualPush(Vec2 offset, float reach, float bodySize) {
  if (bodySize <= 0) return {};
  const float overlap = std::max(0.0f, (reach - offset.Length()) / 2);
  return Upright(offset.Normalized()) * (overlap / bodySize * CollisionFactor * Time::FixedDelta());
}

// One corner of the body lies in the wall: out along the axis of the smaller overlap.
Vec2 PushCornerOut(Vec2 corner, const Footprint& body, const Footprint& wall) {
  for (const int sideX : {-1, 1}) {
    for (const int sideZ : {-1, 1}) {
      const Vec2 other = wall.Corner(sideX, sideZ);
      if (!body.Contains(other)) continue;
      // A way of (0.3, 0.1) gives (0, 0.1), the shorter way out.
      const Vec2 way = other - corner;
      if (std::abs(way.x) > std::abs(way.y)) return {0, way.y};
      return {way.x, 0};
    }
  }
  return {};
}

// Two corners lie in the wall: the whole side moves out to the wall's border.
Vec2 PushSideOut(Vec2 a, Vec2 b, const Footprint& body, const Footprint& wall) {
  const Vec2 low = wall.Corner(-1, -1), high = wall.Corner(1, 1);
  // Both corners were computed from the same side, so the exact comparison holds. A right side at
  // 2.3 in a wall from 2 to 4 gives -0.3.
  if (a.x == b.x) return {a.x > body.center.x ? -std::abs(low.x - a.x) : std::abs(high.x - a.x), 0};
  return {0, a.y > body.center.y ? -std::abs(low.y - a.y) : std::abs(high.y - a.y)};
}

Vec3 PushOutOfBox(const Bounds& bodyBounds, Vec3 bodyPosition, const Bounds& wallBounds, bool isBodySquare) {
  const Footprint wall{Flat(wallBounds.center), Flat(wallBounds.extents)};
  Footprint body{Flat(bodyBounds.center), Flat(bodyBounds.extents)};
  if (isBodySquare) body.extents.y = body.extents.x;
  std::array<Vec2, 4> inside;
  size_t count = 0;
  for (const int sideX : {-1, 1})
    for (const int sideZ : {-1, 1})
      if (const Vec2 corner = body.Corner(sideX, sideZ); wall.Contains(corner)) inside[count++] = corner;
  // Axis-aligned rectangles can't have just three corners inside, and two always share a side.
  if (count == 4) {
    const Vec3 way = Upright(Flat(bodyPosition) - wall.center);
    return GameFunction::NearestDir(way) * wallBounds.extents;
  }
  if (count == 2) return Upright(PushSideOut(inside[0], inside[1], body, wall));
  if (count == 1) return Upright(PushCornerOut(inside[0], body, wall));
  return {};
}

}  // namespace

Vec3 CollideWithWall(const Collider* bodyCollider, const Collider* collider, bool isBodySquare) {
  if (!bodyCollider || !collider) return {};
  const Bounds body = bodyCollider->Bounds();
  const Bounds wall = collider->Bounds();
  const Vec3 position = bodyCollider->GetTransform().Position();
  if (dynamic_cast<const BoxCollider*>(collider)) return PushOutOfBox(body, position, wall, isBodySquare);
  const Vec3 offset = position - collider->GetTransform().Position();
  return GradualPush(Flat(offset), body.extents.x + wall.extents.x, body.extents.x);
}

Vec3 CollideWithCapsule(const CapsuleCollider* bodyCollider, const CapsuleCollider* other,
                        float collisionHeightThreshold) {
  if (!bodyCollider || !other) return {};
  const auto radiusOf = [](const CapsuleCollider& capsule) {
    const Vec3 scale = capsule.GetTransform().LocalScale();
    return capsule.Radius() * std::max(scale.x, scale.z);
  };
  const float radius = radiusOf(*bodyCollider);
  const Vec3 offset = bodyCollider->GetTransform().Position() - other->GetTransform().Position();
  const float height = std::abs(offset.y);
  // With a threshold of 2, a height difference of 0.5 leaves 0.75 of the push. Equal heights are
  // split off so that a threshold of 0 doesn't lead to 0 / 0.
  const float nearness = height == 0 ? 1 : 1 - Clamp01(height / collisionHeightThreshold);
  return GradualPush(Flat(offset), radius + radiusOf(*other), radius) * nearness;
}

}  // namespace game::CollisionCalcalator
