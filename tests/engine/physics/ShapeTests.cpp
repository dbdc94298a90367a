/*
 * Checks overlaps, sweeps and rays on random shapes instead of hand-made cases. Holds is a second,
 * slow way to tell whether a point is inside a shape, and the first test uses it to refute
 * overlaps; there Overlap in turn checks what Sweep reports. The second test compares rays with
 * sweeps of a tiny ball. Both seed Random first, so a failing case comes back under the same
 * number, and adding a draw changes the cases after it.
 */
#include "engine/physics/Shape.h"

#include <gtest/gtest.h>

#include "engine/base/Random.h"

using namespace engine;

namespace {

Vec3 Somewhere(float reach) { return Random::InsideUnitSphere() * reach; }
Quat AnyTurn() { return Quat::Euler(Somewhere(180)); }

Shape Moved(Shape shape, Vec3 by) {
  shape.center += by;
  return shape;
}

// Written apart from the code under test, and slow: whether a point lies in a solid shape.
bool Holds(const Shape& shape, Vec3 point) {
  const Vec3 off = point - shape.center;
  if (shape.kind == Shape::Kind::Box) {
    const float e[] = {shape.extents.x, shape.extents.y, shape.extents.z};
    for (int i = 0; i < 3; ++i)
      if (std::abs(Dot(off, shape.axes[i])) > e[i]) return false;
    return true;
  }
  // Tries 201 balls along the middle line. They all lie within the solid, so a point between two
  // of them may be missed, but one outside is never taken for inside.
  for (int i = -100; i <= 100; ++i)
    if ((off - shape.half * (static_cast<float>(i) / 100)).Length() <= shape.radius) return true;
  return false;
}

}  // namespace

// Any two shapes, any way: they overlap where they share a point, and one that moves stops where they begin
// to.
TEST(Shapes, MeetWhereTheyBeginToOverlap) {
  Random::Seed(3);
  int met = 0, missed = 0;
  for (int i = 0; i < 2000; ++i) {
    const Vec3 from = Somewhere(2), size = Somewhere(1);
    const Shape solids[] = {Shape::Ball(from, size.x), Shape::Capsule(from, from + Somewhere(1), size.x / 2),
                            Shape::Box(from, size, AnyTurn())};
    const Shape& moving = solids[i % 3];
    const Vec3 at = Somewhere(2);
    const Shape targets[] = {Shape::Ball(at, 0.5f), Shape::Capsule(at, at + Somewhere(1), 0.3f),
                             Shape::Box(at, {0.3f, 0.5f, 0.7f}, AnyTurn())};
    // With i % 3 above this walks through all nine pairs: i = 5 moves a box (5 % 3 = 2) against a
    // capsule (5 / 3 = 1).
    const Shape& target = targets[i / 3 % 3];
    // Aims near the target and not straight at it, so that there are both hits and misses.
    const Vec3 way = (at + Somewhere(1.5f) - from).Normalized();
    SCOPED_TRACE(i);

    // The last argument is a margin: 0.01 also counts what nearly touches, -0.01 below only what
    // is clearly inside. It keeps rounding at the surface from failing the test.
    if (!Overlap(moving, target, 0.01f)) {
      const Bounds bounds = moving.GetBounds();
      for (int j = 0; j < 20; ++j) {
        const Vec3 point = bounds.center + Vec3(Random::Range(-1.0f, 1.0f), Random::Range(-1.0f, 1.0f),
                                                Random::Range(-1.0f, 1.0f)) *
                                               bounds.extents;
        ASSERT_FALSE(Holds(moving, point) && Holds(target, point));
      }
    }
    Meeting meeting;
    const bool meets = Sweep(moving, way, 5, target, meeting);
    (meets ? met : missed)++;
    for (int j = 0; j <= 50; ++j) {
      // Looks at places up to 0.01 before the meeting, or along all 5 units if there is none. The
      // start itself is skipped, since shapes that overlap there meet at distance 0.
      const float travelled = (meets ? meeting.distance - 0.01f : 5) * static_cast<float>(j) / 50;
      if (travelled <= 0) continue;
      ASSERT_FALSE(Overlap(Moved(moving, way * travelled), target, -0.01f)) << travelled;
    }
    if (!meets) continue;
    ASSERT_TRUE(Overlap(Moved(moving, way * meeting.distance), target, 0.01f));
    ASSERT_LE(Dot(meeting.normal, way), 0);
    // At distance 0 the shapes may be deep in each other, so only a later meeting must have its
    // point on both of them.
    if (meeting.distance > 0) {
      ASSERT_TRUE(Overlap(Shape::Ball(meeting.point, 0.05f), target));
      ASSERT_TRUE(Overlap(Shape::Ball(meeting.point, 0.05f), Moved(moving, way * meeting.distance)));
    }
  }
  // Guards the test itself: if nearly all draws hit, or nearly all missed, half of the checks
  // would hardly run.
  EXPECT_GT(met, 500);
  EXPECT_GT(missed, 500);
}

// A ray is a ball without size, but for what contains its start.
TEST(Shapes, RaysMeetLikeTheSmallestBall) {
  Random::Seed(4);
  int met = 0;
  for (int i = 0; i < 2000; ++i) {
    // 4 units off is outside of every target, as the longest capsule ends 2.3 from its first end.
    const Vec3 at = Somewhere(1), start = at + Random::OnUnitSphere() * 4,
               way = (at + Somewhere(1.5f) - start).Normalized();
    const Shape targets[] = {Shape::Ball(at, 0.5f), Shape::Capsule(at, at + Somewhere(2), 0.3f),
                             Shape::Box(at, {0.3f, 0.5f, 0.7f}, AnyTurn())};
    const Shape& target = targets[i % 3];
    SCOPED_TRACE(i);
    Meeting ray, ball;
    const bool meets = CastRay(start, way, 10, target, ray);
    // Where the two disagree, a ball 100 times thicker is asked: it hits what the ray only just
    // misses, so the answers must differ.
    if (meets != Sweep(Shape::Ball(start, 1e-4f), way, 10, target, ball)) {
      // They may differ by a hair at the rim.
      ASSERT_NE(Sweep(Shape::Ball(start, 0.01f), way, 10, target, ball),
                CastRay(start, way, 10, target, ray));
      continue;
    }
    if (!meets) continue;
    ++met;
    ASSERT_NEAR(ray.distance, ball.distance, 0.02f);
    ASSERT_TRUE(Overlap(Shape::Ball(ray.point, 0.001f), target, 0.001f));
    ASSERT_GT(Dot(ray.normal, ball.normal), 0.9f);
    Meeting fromAfar;
    // So far out a float is coarse, about 0.001 at 10000, so a ray near the rim may miss. If it
    // hits, the distance must still be right to 0.1.
    if (CastRay(start - way * 10000, way, 20000, target, fromAfar)) {
      ASSERT_NEAR(fromAfar.distance, 10000 + ray.distance, 0.1f);
    }
    // Begins 0.01 past the surface: the solid it has entered isn't hit a second time.
    ASSERT_FALSE(CastRay(ray.point + way * 0.01f, way, 10, target, ray));
  }
  EXPECT_GT(met, 300);
}
