/*
 * Works out a mesh's triangles in the world from its points and corner numbers; the shape it gives
 * borrows that list, which the next call of MakeShape fills anew.
 */
#include "engine/physics/MeshCollider.h"

#include "engine/scene/Transform.h"

namespace engine {

REGISTER_CLASS(MeshCollider);

void MeshCollider::SetMesh(std::vector<Vec3> newPoints, std::vector<int> newCorners) {
  points = std::move(newPoints);
  corners = std::move(newCorners);
  MarkChanged();
}

Shape MeshCollider::MakeShape() const {
  const Affine& toWorld = GetTransform().ToWorld();
  // Below 0 the transform mirrors, which would turn fronts into backs: two corners change places
  // to undo that.
  const bool mirrored = Dot(Cross(toWorld.right, toWorld.up), toWorld.forward) < 0;
  m_triangles.clear();
  for (size_t i = 0; i + 2 < corners.size(); i += 3) {
    Triangle triangle;
    bool complete = true;
    for (size_t j = 0; j < 3; ++j) {
      // A negative number becomes a huge one here, so one comparison turns away both.
      const size_t point = static_cast<size_t>(corners[i + j]);
      complete = complete && point < points.size();
      if (complete) triangle.corners[j] = toWorld.Point(points[point]);
    }
    if (mirrored) std::swap(triangle.corners[1], triangle.corners[2]);
    if (complete) m_triangles.push_back(triangle);
  }
  Shape shape;
  shape.kind = Shape::Kind::Mesh;
  shape.center = GetTransform().Position();
  shape.triangles = &m_triangles;
  return shape;
}

}  // namespace engine
