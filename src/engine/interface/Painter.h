// What graphics draw themselves with: pieces of textures, in the space of the rectangle being drawn.
#pragma once

#include <array>
#include <memory>

#include "engine/base/Math.h"

namespace engine {

class CanvasPicture;
class Material;
class Texture;

class Painter {
 public:
  // None for a plain colour. The graphic's own colour is already in Tint.
  void Quad(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv, Color color);
  // From the lower left corner clockwise.
  void Quad(const std::shared_ptr<Texture>& texture, const std::array<Vec2, 4>& corners, const Rect& uv,
            const std::array<Color, 4>& colors);

  // What all colours of the graphic are multiplied with.
  Color Tint() const { return m_tint; }
  // Of the screen, so that letters and sprites are as sharp as it can show them.
  float PixelsPerUnit() const { return m_pixelsPerUnit; }

 private:
  friend class CanvasPainter;
  CanvasPicture* m_picture = nullptr;
  Affine m_toCanvas;
  Rect m_clip;
  Color m_tint;
  float m_pixelsPerUnit = 1;
  std::shared_ptr<Material> m_material;
};

}  // namespace engine
