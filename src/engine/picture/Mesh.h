// A surface made of triangles.
#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"

namespace engine {

class Mesh : public Asset {
 public:
  Mesh();
  std::vector<Vec3> vertices;
  std::vector<int> triangles;  // three vertices each, clockwise seen from outside
  std::vector<Vec2> uvs;       // none, or one for each vertex
  std::vector<Vec3> normals;   // none, or one for each vertex
  FIELDS(Mesh, vertices, triangles, uvs, normals)

  // After a change: what is drawn follows.
  void MarkChanged() { ++m_version; }
  int Version() const { return m_version; }
  // Never used again for another one.
  int Id() const { return m_id; }
  // Smooth normals from the triangles.
  void ComputeNormals();
  Bounds GetBounds() const;

 private:
  int m_id;
  int m_version = 0;
};

}  // namespace engine
