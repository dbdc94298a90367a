// Textures and meshes as the graphics side holds them. Only the sources of this folder use it.
#pragma once

#include <memory>
#include <unordered_map>

#include "engine/picture/ShapeRenderer.h"
#include "engine/picture/Texture.h"

namespace engine {

struct Geometry;

class GpuStore {
 public:
  GpuStore();
  ~GpuStore();
  GpuStore(const GpuStore&) = delete;
  GpuStore& operator=(const GpuStore&) = delete;

  // The texture's name there; its newest pixels are sent first. A white one for none.
  unsigned TextureName(const std::shared_ptr<Texture>& texture);

  struct GpuMesh {
    unsigned vertices = 0, indices = 0;  // buffers
    int indexCount = 0;
    bool closed = false;  // its inner side is never seen
    Bounds bounds;
    int version = -1;
    bool lasting = false;  // belongs to a shape, not to a mesh
    std::weak_ptr<Mesh> source;
  };
  // A number for the mesh, which stays the same while the mesh lives.
  static int ShapeNumber(ShapeKind shape, int detail);
  int MeshNumber(const std::shared_ptr<Mesh>& mesh);
  const GpuMesh& MeshOf(int number) { return m_meshes[number]; }

  // Gives back what belongs to textures and meshes that are gone.
  void Clean();

 private:
  struct GpuTexture {
    unsigned name = 0;
    bool smooth = true, repeats = false, lasting = false;
    std::weak_ptr<Texture> source;
  };
  void Send(GpuTexture& there, Texture& texture);
  void Send(GpuMesh& there, const Geometry& geometry);
  unsigned m_white = 0;
  std::unordered_map<int, GpuTexture> m_textures;  // by the texture's id
  std::unordered_map<int, GpuMesh> m_meshes;
};

}  // namespace engine
