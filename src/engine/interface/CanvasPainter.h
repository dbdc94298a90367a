// Walks through the canvases and lets their graphics draw themselves. For the sources of this folder only.
#pragma once

#include "engine/interface/Canvas.h"
#include "engine/interface/Painter.h"

namespace engine {

class Mask;

class CanvasPainter {
 public:
  static void PaintAll();

 private:
  struct Above {
    Affine toCanvas;
    Rect clip;
    float alpha;
  };
  explicit CanvasPainter(Canvas& canvas) : m_canvas(canvas) {}
  void Paint();
  void Visit(Transform& node, Above above);
  void Draw(Graphic& graphic, const Above& above);
  void CutHole(const Mask& mask, const Above& above);

  Canvas& m_canvas;
  Painter m_painter;
};

}  // namespace engine
