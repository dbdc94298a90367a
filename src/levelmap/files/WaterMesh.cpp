/*
 * Builds one mesh out of water cells. Add and Remove toggle the faces of a cell's boxes in
 * m_faces, where a face met twice cancels out, and mark the mesh as changed. GetMesh then writes
 * the remaining faces into the mesh that the renderer shares. OnCreate must come before the first
 * Add, since VertexAt appends to that mesh.
 */
#include "levelmap/files/WaterMesh.h"

#include "engine/picture/ShapeRenderer.h"
#include "levelmap/Grid.h"

namespace game {

REGISTER_CLASS(WaterMesh)

void WaterMesh::OnCreate() {
  m_mesh = std::make_shared<Mesh>();
  if (auto* renderer = GetComponent<ShapeRenderer>()) renderer->mesh = m_mesh;
}

void WaterMesh::Add(Vec3 position) {
  // Toggling the same cell twice would take its faces away again, so a duplicate must stop here.
  if (std::ranges::count(m_cubes, position) > 0) return Log::Info("有重复方块");
  m_cubes.push_back(position);
  ToggleCell(position, true);
}

void WaterMesh::Remove(Vec3 position) {
  if (std::erase(m_cubes, position) == 0) return Log::Info("该位置无方块");
  ToggleCell(position, false);
}

void WaterMesh::RemoveAll() {
  m_cubes.clear();
  // The vertices stay, so that the indices in m_vertices remain true and later cells can use them
  // again.
  m_faces.clear();
  m_isChanged = true;
}

// A face that two boxes share lies inside the water. When one of them goes, it comes to light, facing the
// other way.
void WaterMesh::ToggleCell(Vec3 position, bool isAdded) {
  static constexpr Vec3 kCorners[] = {{0, 0, 0},  {0, 0, 1},  {1, 0, 1},  {1, 0, 0},
                                      {0, -1, 0}, {0, -1, 1}, {1, -1, 1}, {1, -1, 0}};
  // Two triangles for the top and for each side, none for the bottom. Opposite sides are cut along
  // the same diagonal, or the triangles of neighbouring boxes wouldn't share three corners and
  // cancel. One lone cell keeps 64 of its 160 triangles.
  static constexpr Triangle kFaces[] = {{0, 1, 2}, {0, 2, 3}, {4, 0, 3}, {4, 3, 7}, {7, 3, 6},
                                        {6, 3, 2}, {6, 2, 5}, {5, 2, 1}, {4, 5, 0}, {0, 5, 1}};
  constexpr float kWidth = 1.0f / SubDivide;
  for (const Int2 box : CellRange({SubDivide, SubDivide})) {
    const Vec3 corner = position + Vec3(static_cast<float>(box.x) * kWidth - 0.5f, 0,
                                        static_cast<float>(box.y) * kWidth - 0.5f);
    int vertices[8];
    for (size_t i = 0; i < 8; ++i)
      vertices[i] = VertexAt(corner + kCorners[i] * Vec3(kWidth, Height, kWidth));
    for (const auto& [a, b, c] : kFaces)
      ToggleFace({vertices[isAdded ? a : c], vertices[b], vertices[isAdded ? c : a]});
  }
  m_isChanged = true;
}

void WaterMesh::ToggleFace(Triangle triangle) {
  Triangle corners = triangle;
  std::ranges::sort(corners);
  if (m_faces.erase(corners) == 0) m_faces.emplace(corners, triangle);
}

int WaterMesh::VertexAt(Vec3 position) {
  const auto [vertex, isNew] =
      m_vertices.try_emplace({position.x, position.y, position.z}, static_cast<int>(m_vertices.size()));
  if (isNew) m_mesh->vertices.push_back(position);
  return vertex->second;
}

const Mesh& WaterMesh::GetMesh() {
  if (!std::exchange(m_isChanged, false)) return *m_mesh;
  m_mesh->triangles.clear();
  for (const auto& [corners, face] : m_faces)
    m_mesh->triangles.insert(m_mesh->triangles.end(), face.begin(), face.end());
  m_mesh->normals.assign(m_mesh->vertices.size(), Vec3::Up());
  m_mesh->uvs.clear();
  for (const Vec3 vertex : m_mesh->vertices) m_mesh->uvs.push_back({vertex.x, vertex.z});
  m_mesh->MarkChanged();
  return *m_mesh;
}

}  // namespace game
