/*
 * Tells whether and where balls, capsules and boxes meet, at rest, along a ray or when one is
 * moved. A ball is a capsule whose line has no length, so the capsule code serves both. Overlaps
 * and sweeps with a capsule rest on the shortest way from its line to the other thing, set against
 * the radii; two boxes are compared along axes instead. Rays and sweeps count on a direction of
 * length 1, so that what they travel is a distance. A meeting holds an answer only if the call
 * returned true.
 */
#include "engine/physics/Shape.h"

namespace engine {

namespace {

// The shortest way between a line and something else: where it begins on the line, and the way from there.
struct Way {
  Vec3 start;
  Vec3 way;
};

// The line runs from center - half to center + half, so shares go from -1 to 1. With center 0,
// half (2, 0, 0) and point (3, 1, 0) the share is 6 / 4, held to 1: the end at (2, 0, 0).
Vec3 ClosestOnLine(Vec3 point, Vec3 center, Vec3 half) {
  const float squared = half.LengthSquared();
  return squared == 0 ? center : center + half * Clamp(Dot(point - center, half) / squared, -1, 1);
}

Way WayToLine(Vec3 center, Vec3 half, Vec3 otherCenter, Vec3 otherHalf) {
  const float a = half.LengthSquared(), b = otherHalf.LengthSquared();
  if (a == 0) return {center, ClosestOnLine(center, otherCenter, otherHalf) - center};
  if (b == 0) {
    const Vec3 start = ClosestOnLine(otherCenter, center, half);
    return {start, otherCenter - start};
  }
  // The nearest points of the endless lines, held to the first line; then back and forth once.
  const Vec3 between = center - otherCenter;
  const float along = Dot(half, otherHalf), u = Dot(half, between), v = Dot(otherHalf, between);
  // This is 0 for parallel lines, where s may as well begin at the middle. The limit goes with a *
  // b, so it doesn't depend on how long the lines are.
  const float scale = a * b - along * along;
  float s = scale > 1e-6f * a * b ? Clamp((along * v - b * u) / scale, -1, 1) : 0;
  const float t = Clamp((along * s + v) / b, -1, 1);
  // Holding t to its line may move the nearest place on the first one, so s is worked out again.
  s = Clamp((along * t - u) / a, -1, 1);
  const Vec3 start = center + half * s;
  return {start, otherCenter + otherHalf * t - start};
}

Vec3 InAxesOf(const Shape& box, Vec3 v) {
  return {Dot(v, box.axes[0]), Dot(v, box.axes[1]), Dot(v, box.axes[2])};
}
Vec3 OutOfAxesOf(const Shape& box, Vec3 v) {
  return box.axes[0] * v.x + box.axes[1] * v.y + box.axes[2] * v.z;
}
// What of a point given in the box's axes lies outside the box.
Vec3 Outside(Vec3 p, Vec3 extents) {
  // With extents of 1, (3, 0.5, -2) gives (2, 0, -1): its length is the distance to the box, and a
  // point inside gives 0.
  return {p.x - Clamp(p.x, -extents.x, extents.x), p.y - Clamp(p.y, -extents.y, extents.y),
          p.z - Clamp(p.z, -extents.z, extents.z)};
}

Way WayToBox(Vec3 center, Vec3 half, const Shape& box) {
  const Vec3 middle = InAxesOf(box, center - box.center), outside = Outside(middle, box.extents);
  if (half.LengthSquared() == 0 || outside.LengthSquared() == 0) return {center, -OutOfAxesOf(box, outside)};

  // Along the line the squared distance is a row of parabolas that join where the line passes a side's plane.
  // Its slope only grows: find where it is 0.
  const Vec3 line = InAxesOf(box, half);
  // Half the slope, which has the same sign and the same zero.
  const auto slope = [&](float s) { return Dot(Outside(middle + line * s, box.extents), line); };
  float low = -1, high = 1;
  float lowSlope = slope(low), highSlope = slope(high), at = 0;
  if (lowSlope >= 0) {
    at = low;
  } else if (highSlope <= 0) {
    at = high;
  } else {
    // Each plane passed between low and high becomes the new end on its side of the zero, so low
    // keeps a slope below 0 and high one of at least 0. After all six the slope is a straight line
    // in between.
    const auto narrow = [&](float m, float l, float extent) {
      if (l == 0) return;
      for (const float side : {-extent, extent}) {
        const float s = (side - m) / l;
        if (!(s > low && s < high)) continue;
        const float here = slope(s);
        (here < 0 ? low : high) = s;
        (here < 0 ? lowSlope : highSlope) = here;
      }
    };
    narrow(middle.x, line.x, box.extents.x);
    narrow(middle.y, line.y, box.extents.y);
    narrow(middle.z, line.z, box.extents.z);
    // Extents of 1, middle (0, 2, 0) and line (4, 2, 0) leave low at -0.5 with slope -4 and high
    // at -0.25 with slope 1. That makes -0.3, where the point (-1.2, 1.4, 0) is (-0.2, 0.4, 0)
    // outside, square to the line.
    at = low - lowSlope * (high - low) / (highSlope - lowSlope);
  }
  return {center + half * at, -OutOfAxesOf(box, Outside(middle + line * at, box.extents))};
}

// Boxes, by the test of separating axes.

struct Span {
  float low, high;
};
Span Along(const Shape& box, Vec3 axis) {
  const Vec3 a = InAxesOf(box, axis), e = box.extents;
  const float middle = Dot(box.center, axis);
  const float reach = std::abs(a.x) * e.x + std::abs(a.y) * e.y + std::abs(a.z) * e.z;
  return {middle - reach, middle + reach};
}

// What lies furthest along a direction: a corner, an edge, or a line through a side.
struct Line {
  Vec3 center, half;
};
// Along an axis nearly square to the direction everything is equally far, so the line keeps that
// axis whole. If two axes are, as for a side, the later one is kept.
Line Furthest(const Shape& box, Vec3 direction) {
  constexpr float kFlat = 1e-3f;
  Line line{box.center, {}};
  const float extents[] = {box.extents.x, box.extents.y, box.extents.z};
  for (int i = 0; i < 3; ++i) {
    const float along = Dot(direction, box.axes[i]);
    const Vec3 reach = box.axes[i] * extents[i];
    if (std::abs(along) < kFlat)
      line.half = reach;
    else
      line.center += along > 0 ? reach : -reach;
  }
  return line;
}

Vec3 NearestIn(const Shape& box, Vec3 point) { return point + WayToBox(point, {}, box).way; }

// Visits every axis that may separate two boxes, until the visitor returns false.
template <class Visit>
bool EachAxis(const Shape& a, const Shape& b, Visit&& visit) {
  for (const Shape* box : {&a, &b})
    for (const Vec3 axis : box->axes)
      if (!visit(axis)) return false;
  for (const Vec3 edge : a.axes) {
    for (const Vec3 other : b.axes) {
      const Vec3 axis = Cross(edge, other);
      const float length = axis.Length();
      // Edges that are nearly parallel give no axis to speak of; the boxes' own axes cover that
      // case.
      if (length > 1e-3f && !visit(axis / length)) return false;
    }
  }
  return true;
}

bool BoxesOverlap(const Shape& a, const Shape& b, float slack) {
  return EachAxis(a, b, [&](Vec3 axis) {
    const auto [low, high] = Along(a, axis);
    const auto [otherLow, otherHigh] = Along(b, axis);
    return low < otherHigh + slack && otherLow < high + slack;
  });
}

bool SweepBox(const Shape& moving, Vec3 direction, float length, const Shape& target, Meeting& meeting) {
  // On each axis the spans meet from first to last, and the boxes meet from the latest first to
  // the earliest last. Spans of 0 to 1 and 4 to 5 at speed 1 meet from 3 to 5, but for kTouch.
  float enter = -1, leave = length;
  const bool meets = EachAxis(moving, target, [&](Vec3 axis) {
    const auto [low, high] = Along(moving, axis);
    const auto [otherLow, otherHigh] = Along(target, axis);
    const float speed = Dot(direction, axis);
    const float below = otherLow - high + kTouch, above = low - otherHigh + kTouch;  // above 0: apart
    if (std::abs(speed) < 1e-6f) return below < 0 && above < 0;
    const float first = speed > 0 ? below / speed : above / -speed;
    const float last = speed > 0 ? -above / speed : -below / -speed;
    if (first > enter) {
      enter = first;
      meeting.normal = speed > 0 ? -axis : axis;
    }
    leave = std::min(leave, last);
    return enter <= leave && leave >= 0;
  });
  if (!meets) return false;
  meeting.distance = std::max(enter, 0.0f);
  // They touch where their outermost lines are nearest; sides, to which that doesn't apply, share the point
  // nearest to both.
  const Vec3 travelled = direction * meeting.distance;
  const Line own = Furthest(moving, -meeting.normal), other = Furthest(target, meeting.normal);
  meeting.point = WayToLine(own.center + travelled, own.half, other.center, other.half).start;
  // Going to and fro between the boxes brings the point nearer to both. The moving box is kept
  // where it began, so the point is taken back for it and then forth again.
  for (int i = 0; i < 40; ++i)  // sides that nearly lie on each other need many steps
    meeting.point = NearestIn(target, NearestIn(moving, meeting.point - travelled) + travelled);
  return true;
}

// Moves a capsule towards something that getWay tells the way to. The distance is a convex function of the
// length travelled: each step along its slope comes nearer and never passes the first touch.
template <class GetWay>
bool SweepCapsule(const Shape& capsule, Vec3 direction, float length, float otherRadius, GetWay&& getWay,
                  Meeting& meeting) {
  const float reach = capsule.radius + otherRadius;
  float travelled = 0;
  for (int i = 0; i < 50; ++i) {
    const Way way = getWay(capsule.center + direction * travelled);
    const float distance = way.way.Length();
    const Vec3 towards = distance > 0 ? way.way / distance : direction;
    const float speed = Dot(direction, towards);
    // As the distance is convex, one that no longer shrinks won't shrink later: a miss.
    if (speed < 1e-5f) return false;
    // The steps may only draw near the touch without reaching it, so being within kTouch counts.
    if (distance < reach + kTouch) {
      meeting = {travelled, way.start + way.way - towards * otherRadius, -towards};
      return true;
    }
    // Two balls of radius 1 with centres 5 apart, head on, have reach 2 and speed 1: one step of 3
    // makes them touch.
    travelled += (distance - reach) / speed;
    if (!(travelled <= length)) return false;
  }
  return false;
}

bool CastRayAtBall(Vec3 start, Vec3 direction, float length, Vec3 center, float radius, Meeting& meeting) {
  // Measured from the ray's point next to the centre, which keeps its precision for far starts.
  const float nearest = Dot(center - start, direction);
  const Vec3 off = start + direction * nearest - center;
  // The square of half the way through the ball. A centre 10 ahead and 3 aside with radius 5 gives
  // 25 - 9 = 16, so the ray enters at 10 - 4 = 6.
  const float squared = radius * radius - off.LengthSquared();
  if (squared < 0) return false;
  const float distance = nearest - std::sqrt(squared);
  if (distance < 0 || distance > length) return false;
  const Vec3 point = start + direction * distance;
  meeting = {distance, point, (point - center).Normalized()};
  return true;
}

bool CastRayAtCapsule(Vec3 start, Vec3 direction, float length, const Shape& target, Meeting& meeting) {
  const Vec3 half = target.half;
  const float squared = half.LengthSquared();
  if (squared == 0) return CastRayAtBall(start, direction, length, target.center, target.radius, meeting);
  if ((start - ClosestOnLine(start, target.center, half)).LengthSquared() < target.radius * target.radius)
    return false;

  // The round side, seen along the line; then the ball at the end that the ray comes nearest to.
  const float nearest = Dot(target.center - start, direction);
  const Vec3 off = start + direction * nearest - target.center;
  const float along = Dot(half, direction), offAlong = Dot(half, off);
  // The ray passes the endless round side where a * t * t + 2 * b * t + c is 0, with t counted
  // from nearest. For half (2, 0, 0), radius 1 and a ray from 5 above the middle straight down, a
  // is 4, b 0, c -4 and root 16: t is -1 and the distance 4.
  const float a = squared - along * along;
  const float b = squared * Dot(off, direction) - along * offAlong;
  const float c = squared * (off.LengthSquared() - target.radius * target.radius) - offAlong * offAlong;
  const float root = b * b - a * c;
  float end = along > 0 ? -1.0f : 1.0f;  // for a ray along the line
  if (a > 1e-6f * squared) {
    // What misses the endless round side misses the balls at its ends too.
    if (root < 0) return false;
    const float t = (-b - std::sqrt(root)) / a;
    // Where along the line the hit lies: beyond -1 or 1 the round side has ended and the ball
    // there decides.
    const float share = (offAlong + t * along) / squared;
    if (std::abs(share) <= 1) {
      const float distance = nearest + t;
      if (distance < 0 || distance > length) return false;
      const Vec3 point = start + direction * distance;
      meeting = {distance, point, (point - target.center - half * share).Normalized()};
      return true;
    }
    end = share > 0 ? 1.0f : -1.0f;
  }
  return CastRayAtBall(start, direction, length, target.center + half * end, target.radius, meeting);
}

bool CastRayAtBox(Vec3 start, Vec3 direction, float length, const Shape& box, Meeting& meeting) {
  const float extents[] = {box.extents.x, box.extents.y, box.extents.z};
  if (extents[0] == 0 || extents[1] == 0 || extents[2] == 0) return false;  // collapsed: nothing is there
  const Vec3 off = box.center - start;
  float first[3], last[3], way[3];
  for (int i = 0; i < 3; ++i) {
    way[i] = Dot(direction, box.axes[i]);
    // A ray that runs along a side gets a huge number instead of 1 / 0. Between that side's two
    // planes its span then reaches far both ways and rules nothing out; outside them it lies far
    // off.
    const float inverse = std::abs(way[i]) < 1e-12f ? 1e12f : 1 / way[i];
    const float middle = Dot(off, box.axes[i]) * inverse, reach = extents[i] * std::abs(inverse);
    first[i] = middle - reach;
    last[i] = middle + reach;
  }
  const float enter = std::max(std::max(first[0], first[1]), first[2]);
  const float leave = std::min(std::min(last[0], last[1]), std::min(last[2], length));
  if (!(enter >= 0 && enter <= leave)) return false;
  // The side entered last is the one that is hit: entering at 1, 3 and -2 gives 3 and the second
  // axis.
  const int side = enter == first[0] ? 0 : enter == first[1] ? 1 : 2;
  meeting = {enter, start + direction * enter, way[side] > 0 ? -box.axes[side] : box.axes[side]};
  return true;
}

}  // namespace

// Both ends are the same, so half is exactly 0, which is what the functions above test for.
Shape Shape::Ball(Vec3 center, float radius) { return Capsule(center, center, radius); }

Shape Shape::Capsule(Vec3 from, Vec3 to, float radius) {
  Shape shape;
  shape.center = (from + to) / 2;
  shape.half = (to - from) / 2;
  shape.radius = std::abs(radius);
  return shape;
}

Shape Shape::Box(Vec3 center, Vec3 extents, Quat rotation) {
  Shape shape;
  shape.kind = Kind::Box;
  shape.center = center;
  shape.axes[0] = rotation.Right();
  shape.axes[1] = rotation.Up();
  shape.axes[2] = rotation.Forward();
  // Outside clamps between -extents and extents, which needs them not to be negative.
  shape.extents = {std::abs(extents.x), std::abs(extents.y), std::abs(extents.z)};
  return shape;
}

Bounds Shape::GetBounds() const {
  const auto reach = [](Vec3 v) { return Vec3(std::abs(v.x), std::abs(v.y), std::abs(v.z)); };
  if (kind == Kind::Capsule) return {center, reach(half) + Vec3::One() * radius};
  return {center, reach(axes[0] * extents.x) + reach(axes[1] * extents.y) + reach(axes[2] * extents.z)};
}

bool Shape::IsSameAs(const Shape& other) const {
  const auto same = [](Vec3 a, Vec3 b) { return a.x == b.x && a.y == b.y && a.z == b.z; };
  if (kind != other.kind || !same(center, other.center)) return false;
  if (kind == Kind::Capsule) return radius == other.radius && same(half, other.half);
  return same(extents, other.extents) && same(axes[0], other.axes[0]) && same(axes[1], other.axes[1]) &&
         same(axes[2], other.axes[2]);
}

bool Overlap(const Shape& a, const Shape& b, float slack) {
  if (a.kind == Shape::Kind::Box) {
    // Swapped, so that a has a line to measure from; slack means the same both ways.
    if (b.kind != Shape::Kind::Box) return Overlap(b, a, slack);
    return BoxesOverlap(a, b, slack - kTouch);
  }
  const bool isBox = b.kind == Shape::Kind::Box;
  const Way way = isBox ? WayToBox(a.center, a.half, b) : WayToLine(a.center, a.half, b.center, b.half);
  // Held to 0, since the square of a negative reach would count as a positive one.
  const float reach = std::max(a.radius + (isBox ? 0 : b.radius) + slack - kTouch, 0.0f);
  return way.way.LengthSquared() <= reach * reach;
}

bool CastRay(Vec3 start, Vec3 direction, float length, const Shape& target, Meeting& meeting) {
  const auto cast = target.kind == Shape::Kind::Box ? &CastRayAtBox : &CastRayAtCapsule;
  return cast(start, direction, length, target, meeting);
}

bool Sweep(const Shape& moving, Vec3 direction, float length, const Shape& target, Meeting& meeting) {
  if (Overlap(moving, target)) {
    meeting = {0, moving.center, -direction};
    return true;
  }
  if (direction.LengthSquared() == 0) return false;
  const bool movesBox = moving.kind == Shape::Kind::Box, isBox = target.kind == Shape::Kind::Box;
  if (movesBox && isBox) return SweepBox(moving, direction, length, target, meeting);
  if (movesBox) {  // the same as the capsule coming the other way
    const auto way = [&](Vec3 center) { return WayToBox(center, target.half, moving); };
    if (!SweepCapsule(target, -direction, length, 0, way, meeting)) return false;
    // Found with this box standing still, so the point now goes along with it. The normal pointed
    // out of this box and has to point out of the target.
    meeting.point = meeting.point + direction * meeting.distance;
    meeting.normal = -meeting.normal;
    return true;
  }
  return SweepCapsule(
      moving, direction, length, isBox ? 0 : target.radius,
      [&](Vec3 center) {
        return isBox ? WayToBox(center, moving.half, target)
                     : WayToLine(center, moving.half, target.center, target.half);
      },
      meeting);
}

}  // namespace engine
