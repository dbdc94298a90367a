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

// fine: for shapes that are large on the screen.
Geometry MakeGeometry(ShapeKind shape, bool fine);
Geometry MakeGeometry(const Mesh& mesh);

}  // namespace engine
