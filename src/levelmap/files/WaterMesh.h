// All water cells of a map as one body, without the faces between them. The object's ShapeRenderer shows it.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

class WaterMesh : public Component {
 public:
  static constexpr int SubDivide = 4;  // squares along a cell's edge
  static constexpr float Height = 1;   // from its surface down

  // A cell by the middle of its surface.
  void Add(Vec3 position);
  void Remove(Vec3 position);
  void RemoveAll();
  // Brought up to date.
  const Mesh& GetMesh();

  void OnCreate() override;
  void OnLateFrame() override { GetMesh(); }

 private:
  using Triangle = std::array<int, 3>;
  void ToggleCell(Vec3 position, bool isAdded);
  void ToggleFace(Triangle triangle);
  int VertexAt(Vec3 position);

  std::vector<Vec3> m_cubes;
  std::map<std::array<float, 3>, int> m_vertices;
  std::map<Triangle, Triangle> m_faces;  // by their corners in rising order
  std::shared_ptr<Mesh> m_mesh;
  bool m_isChanged = false;
};

}  // namespace game
