// Walks through the canvases and lets their graphics draw themselves. For the sources of this folder only.
#pragma once

#include "engine/interface/Canvas.h"
#include "engine/interface/Painter.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Mask;

// None when there is none, or it is switched off.
template <class T>
T* EnabledOn(const SceneObject& object) {
  T* found = object.Get<T>();
  return found && found->IsEnabled() ? found : nullptr;
}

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

  void Measure(const Canvas& outermost);

  Canvas& m_canvas;
  Painter m_painter;
  bool m_isOnPixels = false;  // the canvas's units and the screen's pixels run parallel
};

}  // namespace engine
