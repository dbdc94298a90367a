// A smooth line through points, made of cubic Bezier curves.
#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Reflection.h"

namespace engine {

// The handles lie relative to the position: the line comes from "before" and leaves towards "after".
struct SplinePoint {
  Vec3 position, before, after;
  FIELDS(SplinePoint, position, before, after)
};

struct Spline {
  std::vector<SplinePoint> points;
  bool closed = false;
  FIELDS(Spline, points, closed)

  // t runs from 0 to 1 over the whole line, an equal share for each stretch between two points.
  Vec3 Point(float t) const;
  Vec3 Tangent(float t) const;  // a direction of length 1; zero where the line stands still
  float Length() const;
};

}  // namespace engine
