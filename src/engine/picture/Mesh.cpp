/*
 * Numbers the meshes as they are made and derives normals and bounds from their vertices.
 */
#include "engine/picture/Mesh.h"

namespace engine {

REGISTER_ASSET(Mesh)

Mesh::Mesh() {
  static int last = 0;
  m_id = ++last;
}

void Mesh::ComputeNormals() {
  normals.assign(vertices.size(), Vec3());
  for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
    const size_t a = size_t(triangles[i]), b = size_t(triangles[i + 1]), c = size_t(triangles[i + 2]);
    // Triangles that name a missing vertex are left out. A negative index has become a huge
    // size_t, so the one comparison catches it too.
    if (std::max({a, b, c}) >= vertices.size()) continue;
    // Its length is twice the area, so that large triangles count for more.
    const Vec3 normal = Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]);
    for (const size_t corner : {a, b, c}) normals[corner] += normal;
  }
  for (Vec3& normal : normals) normal = normal.Normalized();
}

Bounds Mesh::GetBounds() const {
  if (vertices.empty()) return {};
  // Starts at a vertex, as a box begun at the origin would take that in as well.
  Bounds bounds{vertices[0], {}};
  for (const Vec3 vertex : vertices) bounds.Include(vertex);
  return bounds;
}

}  // namespace engine
