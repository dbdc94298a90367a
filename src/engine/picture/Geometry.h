// The triangles of the solid shapes. Only the sources of this folder use it.
#pragma once

#include <vector>

#include "engine/picture/ShapeRenderer.h"

namespace engine {

struct ShapeVertex {
  Vec3 place;  // in a box of size 1 around the middle
  Vec3 normal;
  Vec3 inset;  // how far the shape's rounding pulls it inwards, as a share of the radius
  Vec2 uv;
};

struct Geometry {
  std::vector<ShapeVertex> vertices;
  std::vector<uint32_t> indices;
};

// Shapes come in several details. The coarsest, 0, has 6 sides and sharp edges; the finest has 40 sides.
constexpr int kShapeDetails = 5;
// The detail that a shape needs whose radius is so many pixels.
int DetailFor(float pixels);

Geometry MakeGeometry(ShapeKind shape, int detail);
Geometry MakeGeometry(const Mesh& mesh);

}  // namespace engine
