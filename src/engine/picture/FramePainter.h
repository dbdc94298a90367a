// Draws cameras with everything they see. Only the sources of this folder use it.
#pragma once

#include <memory>

#include "engine/picture/DrawList.h"
#include "engine/picture/GpuStore.h"
#include "engine/picture/Program.h"

namespace engine {

class RenderTarget;
class Sun;
struct Bitmap;

class FramePainter {
 public:
  FramePainter();
  ~FramePainter();

  // All cameras and canvases, into memory of the graphics side.
  void DrawFrame();
  Bitmap Read();
  // Stretches the frame over the window.
  void Show(Int2 windowSize);

 private:
  // Where cameras draw: with smooth edges first, then copied to a plain picture.
  struct Surface {
    Int2 size;
    unsigned smoothFrame = 0, colors = 0, depths = 0;
    unsigned plainFrame = 0, plainColors = 0;
    int lastUsed = 0;
  };
  // How far away things are, seen from a light.
  struct DepthMap {
    explicit DepthMap(bool compares);
    ~DepthMap();
    unsigned frame = 0, texture = 0;
    int resolution = 1;
    Matrix toMap;                // from the world; all three from 0 to 1
    float texel = 1, depth = 1;  // in the world
    bool drawn = false;
  };
  struct GpuCanvas {
    unsigned vertices = 0, indices = 0;
    int version = -1;
  };

  Surface& SurfaceOf(Int2 size);
  static void Free(const Surface& surface);
  static void Free(const GpuCanvas& canvas);
  void Clean();
  static void Copy(unsigned from, unsigned to, Int2 fromSize, Int2 toSize);
  void CopyInto(const RenderTarget& target, unsigned texture, unsigned from);

  void DrawCamera(const Camera& camera, const Surface& surface);
  void Clear(const Camera& camera, const View& view);
  void DrawLight(const Camera& camera, const Sun& sun, Quat sunRotation);
  bool DrawDepths(const Camera& camera, Quat rotation, float reach, float texel, int most, DepthMap& map);
  void SortByKind();
  void DrawShapes(const std::vector<DrawList::Shape>& shapes, bool onlyDepth);
  void DrawBlended();
  void BeginFlats(unsigned vertices, unsigned indices, const Matrix& view);
  void DrawFlat(FlatLook look, bool adds, unsigned texture, const Rect& clip, size_t first, size_t count);
  void DrawCanvas(const CanvasPicture& canvas, const Matrix& view);
  void DrawScreenCanvases();

  GpuStore m_store;
  Program m_shapes, m_depths, m_flats, m_sky;
  unsigned m_array = 0, m_instances = 0, m_flatVertices = 0, m_flatIndices = 0;
  unsigned m_copyFrame = 0;
  DepthMap m_sunMap{true}, m_skyMap{false};
  std::vector<std::unique_ptr<Surface>> m_surfaces;
  std::unordered_map<int, GpuCanvas> m_canvases;  // by the canvas's id
  int m_frame = 0;
  Int2 m_size;

  // Kept from frame to frame for their memory.
  DrawList m_list;
  std::vector<uint32_t> m_order;  // of the shapes to draw
  std::vector<ShapeInstance> m_upload;
};

}  // namespace engine
