/*
 * Follows a line through points, with one cubic Bezier curve for each stretch between neighbours.
 * Point and Tangent let StretchAt turn a place on the whole line into a stretch's four control
 * points and a place within it; Length adds up distances between results of Point.
 */
#include "engine/base/Spline.h"

namespace engine {

namespace {

struct Stretch {
  Vec3 a, b, c, d;  // ends and the control points between them
  float t = 0;      // 0..1 within the stretch
};

size_t CountStretches(const Spline& spline) {
  // Four points make three stretches, or four when closed, as the last point then leads back to
  // the first.
  return spline.points.size() < 2 ? 0 : spline.points.size() - (spline.closed ? 0 : 1);
}

Stretch StretchAt(const Spline& spline, float t) {
  const size_t count = CountStretches(spline);
  if (count == 0) {
    const Vec3 only = spline.points.empty() ? Vec3() : spline.points[0].position;
    return {only, only, only, only};
  }
  const float place = Clamp01(t) * static_cast<float>(count);
  // At t = 1 the place equals the count, so the index is held at the last stretch, whose own t is
  // then 1. With three stretches, t = 0.5 gives place 1.5: the middle of the second.
  const size_t index = std::min(static_cast<size_t>(place), count - 1);
  const SplinePoint& from = spline.points[index];
  const SplinePoint& to = spline.points[(index + 1) % spline.points.size()];
  return {from.position, from.position + from.after, to.position + to.before, to.position,
          place - static_cast<float>(index)};
}

}  // namespace

Vec3 Spline::Point(float t) const {
  const Stretch s = StretchAt(*this, t);
  const float u = 1 - s.t;
  return s.a * (u * u * u) + s.b * (3 * u * u * s.t) + s.c * (3 * u * s.t * s.t) + s.d * (s.t * s.t * s.t);
}

Vec3 Spline::Tangent(float t) const {
  const Stretch s = StretchAt(*this, t);
  const float u = 1 - s.t;
  // The curve's derivative without its factor of 3, as only the direction matters.
  const Vec3 slope = (s.b - s.a) * (u * u) + (s.c - s.b) * (2 * u * s.t) + (s.d - s.c) * (s.t * s.t);
  if (slope.Normalized().LengthSquared() > 0) return slope.Normalized();
  // A handle of no length: the line still heads for the next control point.
  return s.t < 0.5f ? (s.c - s.a).Normalized() : (s.d - s.b).Normalized();
}

float Spline::Length() const {
  constexpr size_t kSteps = 32;  // for each stretch
  // Without stretches there are no steps, so the loop with its division is skipped and the length
  // is 0. Otherwise the straight steps cut the bends slightly short.
  const size_t steps = kSteps * CountStretches(*this);
  float length = 0;
  Vec3 last = Point(0);
  for (size_t i = 1; i <= steps; ++i) {
    const Vec3 next = Point(static_cast<float>(i) / static_cast<float>(steps));
    length += Distance(last, next);
    last = next;
  }
  return length;
}

}  // namespace engine
