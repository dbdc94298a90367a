// A ribbon behind a moving object that fades with time.
#pragma once

#include <deque>

#include "engine/picture/Renderer.h"

namespace engine {

class TrailRenderer : public Renderer {
 public:
  void OnLateFrame() override;
  void OnDisable() override { Clear(); }

  // Forgets the way so far, as after a jump.
  void Clear() { m_points.clear(); }

  float time = 0.5f;  // seconds until a point has faded
  float startWidth = 0.2f, endWidth = 0;
  Color startColor, endColor{1, 1, 1, 0};
  FIELDS_EXTENDING(TrailRenderer, Renderer, time, startWidth, endWidth, startColor, endColor)

  struct Point {
    Vec3 position;
    float made;
  };
  const std::deque<Point>& Points() const { return m_points; }  // the oldest first
  Bounds WorldBounds() const override;
  void AddTo(DrawList& list) const override;

 private:
  std::deque<Point> m_points;
};

}  // namespace engine
