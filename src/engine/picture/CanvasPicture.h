// The narrow door for flat drawing: textured, coloured triangles, canvas by canvas.
//
//   CanvasPicture picture;                  // from now on it is drawn
//   picture.Clear();
//   picture.Batch(texture);
//   picture.AddQuad({0, 0, 200, 80}, {0, 0, 1, 1}, Color());
//   picture.MarkChanged();
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Object.h"

namespace engine {

class Camera;
class Material;
class Texture;

struct CanvasVertex {
  Vec3 position;         // in the canvas
  Vec2 uv;               // from the texture's lower left corner
  uint32_t color = ~0u;  // see PackColor
};
// Red in the lowest byte, alpha in the highest.
uint32_t PackColor(Color color);
Color UnpackColor(uint32_t color);

// Triangles that share a texture, a material and a clip rectangle; drawn in order.
struct CanvasBatch {
  std::shared_ptr<Texture> texture;     // none: the plain colour
  std::shared_ptr<Material> material;   // none: texture times colour
  Rect clip{-1e9f, -1e9f, 2e9f, 2e9f};  // in the canvas
  uint32_t indexCount = 0;
};

// What one canvas shows. It stays until it is changed or destroyed.
class CanvasPicture {
 public:
  CanvasPicture();
  ~CanvasPicture();
  static const std::vector<CanvasPicture*>& All();
  // Called before each frame that is drawn, to bring the pictures up to date.
  static bool BeforeDrawing(void (*update)());
  static void UpdateAll();
  CanvasPicture(const CanvasPicture&) = delete;
  CanvasPicture& operator=(const CanvasPicture&) = delete;

  enum class Place {
    Screen,  // over everything that cameras see; toSpace leads to pixels of the screen
    Camera,  // in the world, seen by one camera only; toSpace leads to the world
    World,   // in the world, seen by every camera that sees the layer
  };
  Place place = Place::Screen;
  Affine toSpace;
  Ref<Camera> camera;
  int layer = 0;
  int sortingLayer = 0;
  int sortingOrder = 0;
  bool visible = true;

  std::vector<CanvasVertex> vertices;
  std::vector<uint32_t> indices;  // three for each triangle
  std::vector<CanvasBatch> batches;
  // After vertices, indices or batches have been written.
  void MarkChanged() { ++m_version; }
  int Version() const { return m_version; }
  int Id() const { return m_id; }

  void Clear();
  // Opens a batch, or goes on with the last one when it is the same.
  CanvasBatch& Batch(const std::shared_ptr<Texture>& texture, const Rect& clip = CanvasBatch().clip,
                     const std::shared_ptr<Material>& material = nullptr);
  // A rectangle in the last batch; its corners one after another.
  void AddQuad(const std::array<CanvasVertex, 4>& corners);
  void AddQuad(const Rect& place, const Rect& uv, Color color);

 private:
  int m_id;
  int m_version = 0;
};

}  // namespace engine
