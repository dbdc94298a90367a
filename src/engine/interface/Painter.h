// What graphics draw themselves with: pieces of textures, in the space of the rectangle being drawn.
#pragma once

#include <array>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

class CanvasPicture;
class Material;
class Texture;
struct CanvasVertex;

class Painter {
 public:
  // Without a texture in a plain colour.
  void Quad(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv, Color color);
  // The colour goes over from one edge to the other.
  void Quad(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv, Color low,
            Color high);
  // A surface without dents; its corners one after another.
  struct Corner {
    Vec2 place, uv;
  };
  void Polygon(const std::shared_ptr<Texture>& texture, std::span<const Corner> corners, Color color);

  // Fades of the graphic and the groups above it; colours are to be multiplied with it.
  Color Tint() const { return m_tint; }

  // Pixels to draw for a unit, so that letters and sprites are as sharp as the screen can show them.
  float PixelsPerUnit() const { return m_pixelsPerUnit; }
  // Whether units and pixels run parallel, so that places can be fitted to the pixels. They count from the
  // screen's lower left corner.
  bool IsOnPixels() const { return m_isOnPixels; }
  Vec2 ToPixels(Vec2 point) const;
  Vec2 FromPixels(Vec2 pixels) const;

 private:
  friend class CanvasPainter;
  struct Hole {
    Rect place;  // in the canvas
    // What fills the corners that its shape leaves.
    std::shared_ptr<Texture> rest;
    Rect uv;
  };
  void Add(const std::shared_ptr<Texture>& texture, const Rect& inCanvas, const Rect& uv, uint32_t low,
           uint32_t high, size_t hole);
  void Append(const std::shared_ptr<Texture>& texture, const std::array<CanvasVertex, 4>& corners);

  CanvasPicture* m_picture = nullptr;
  Affine m_toCanvas;
  bool m_isStraight = true;  // no turn between the rectangle and the canvas
  Rect m_clip;
  Color m_tint;
  float m_pixelsPerUnit = 1;
  bool m_isOnPixels = false;
  Vec2 m_canvasCorner;      // lower left, in the canvas
  float m_canvasScale = 1;  // pixels for a unit of the canvas
  std::shared_ptr<Material> m_material;
  std::vector<Hole> m_holes;
};

}  // namespace engine
