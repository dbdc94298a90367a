#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A surface of triangles, for scenery that no simple shape fits. It has no inside, and rays hit it from the
// front only: the corners of a triangle go clockwise, seen from there.
class MeshCollider : public Collider {
 public:
  // Three numbers of points for each triangle. One that names a point which isn't there is left out.
  void SetMesh(std::vector<Vec3> newPoints, std::vector<int> newCorners);

  FIELDS_EXTENDING(MeshCollider, Collider, points, corners)

 private:
  Shape MakeShape() const override;
  std::vector<Vec3> points;
  std::vector<int> corners;
  mutable std::vector<Triangle> m_triangles;  // in the world
};

}  // namespace engine
