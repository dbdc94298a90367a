// Solid shapes in the world, and the plain tests between them: colliders have one, and queries are made of
// one.
#pragma once

#include "engine/base/Math.h"

namespace engine {

struct Shape {
  enum class Kind { Capsule, Box };
  Kind kind = Kind::Capsule;
  Vec3 center;

  // Capsule: all within the radius of a line from center - half to center + half. A ball has no line.
  Vec3 half;
  float radius = 0;

  // Box: three axes of length 1, and half the size along each.
  Vec3 axes[3];
  Vec3 extents;

  static Shape Ball(Vec3 center, float radius);
  static Shape Capsule(Vec3 from, Vec3 to, float radius);
  static Shape Box(Vec3 center, Vec3 extents, Quat rotation = {});

  Bounds GetBounds() const;
  bool IsSameAs(const Shape& other) const;
};

// Where something that moves along a direction of length 1 meets a shape.
struct Meeting {
  float distance = 0;
  Vec3 point;
  Vec3 normal;  // of the shape that is met
};

// Shapes that sink into each other by less than this only touch, so that neighbours on a grid don't meet by
// rounding.
constexpr float kTouch = 1e-4f;

// Shapes that only touch don't overlap; slack is by how much both may even be apart.
bool Overlap(const Shape& a, const Shape& b, float slack = 0);
// Doesn't meet a shape that contains the start.
bool CastRay(Vec3 start, Vec3 direction, float length, const Shape& target, Meeting& meeting);
// Meets a shape that it overlaps at the start at distance 0.
bool Sweep(const Shape& moving, Vec3 direction, float length, const Shape& target, Meeting& meeting);

}  // namespace engine
