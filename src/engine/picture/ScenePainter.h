// Draws what one camera sees into the frame that is bound. Only the sources of this folder use it.
#pragma once

#include "engine/picture/DrawList.h"
#include "engine/picture/GpuStore.h"
#include "engine/picture/SceneLight.h"
#include "engine/picture/ShaderStore.h"
#include "engine/picture/SkyMap.h"

namespace engine {

class ScenePainter {
 public:
  // In a hurry shadows have harder edges.
  explicit ScenePainter(bool isHurried);
  ~ScenePainter();
  ScenePainter(const ScenePainter&) = delete;
  ScenePainter& operator=(const ScenePainter&) = delete;

  // The frame is bound again after the maps of light have been drawn.
  void Draw(const Camera& camera, int layers, unsigned frame, Int2 size);
  // Canvases that lie over everything.
  void DrawScreenCanvases(Int2 screenSize);
  // A texture over the whole frame, through a material.
  void DrawPicture(const std::shared_ptr<Texture>& texture, const Material& material);

  GpuStore& Store() { return m_store; }
  // Gives back what belongs to things that are gone.
  void Clean();

 private:
  const bool m_isHurried;
  struct GpuCanvas {
    unsigned vertices = 0, indices = 0;
    int version = -1;
  };

  void Clear(const Camera& camera);
  void DrawSky(const Camera& camera);
  void DrawDepths(const Camera& camera, Quat rotation, float texel, int mostPixels, DepthMap& map);
  void DrawShapes(const std::vector<DrawList::Shape>& shapes, bool onlyDepth);
  void SortForDrawing();
  uint64_t DepthKindOf(const DrawList::Shape& shape) const;
  void UseDepthProgram(bool textured);
  void UseShapeProgram(const DrawList::Kind& kind, bool solid);
  void DrawBlended();
  void BeginFlats(unsigned vertices, unsigned indices, const Matrix& view);
  void DrawFlat(const DrawList::Flat& flat, const DrawList::Paint& paint, const Rect& clip);
  DrawList::Flat FlatWith(const std::shared_ptr<Texture>& texture);
  void DrawCanvas(const CanvasPicture& canvas, const Matrix& view);
  static void Free(const GpuCanvas& canvas);

  GpuStore m_store;
  ShaderStore m_shaders;
  Program m_depths, m_cutDepths, m_sky;
  unsigned m_array = 0, m_instances = 0, m_flatVertices = 0, m_flatIndices = 0;
  DepthMap m_sunMap{true};
  SkyMap m_skyMap;
  std::unordered_map<int, GpuCanvas> m_canvases;  // by the canvas's id
  SceneLight m_light;
  Matrix m_depthView, m_flatView;

  // Kept from frame to frame for their memory.
  DrawList m_list;
  std::vector<uint32_t> m_order;  // of the shapes to draw
  std::vector<ShapeInstance> m_upload;
};

}  // namespace engine
