// A ribbon through points, turned towards the camera.
#pragma once

#include "engine/picture/Renderer.h"

namespace engine {

class LineRenderer : public Renderer {
 public:
  // New points repeat the last one.
  void SetPointCount(size_t count);
  void SetPoint(size_t index, Vec3 point);
  void SetPoints(std::vector<Vec3> newPoints) { points = std::move(newPoints); }

  std::vector<Vec3> points;
  float startWidth = 0.1f, endWidth = 0.1f;
  Color startColor, endColor;
  bool inWorld = true;  // the points are places in the world, not in the object's own space
  bool loop = false;    // the last point is joined to the first
  bool lying = false;   // flat on the ground instead of turned to the camera
  FIELDS_EXTENDING(LineRenderer, Renderer, points, startWidth, endWidth, startColor, endColor, inWorld, loop,
                   lying)

  Bounds WorldBounds() const override;
  void AddTo(DrawList& list) const override;
};

}  // namespace engine
