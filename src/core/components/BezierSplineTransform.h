// Stretches the shape of a spline onto the way between two points.
#pragma once

#include "core/Game.h"
#include "engine/scene/BezierSpline.h"

namespace game {

class BezierSplineTransform {
 public:
  explicit BezierSplineTransform(BezierSpline* spline) : m_spline(spline) {}

  void SetSpace(Vec3 start, Vec3 end, Vec3 up);
  Vec3 GetPoint(float t) const;
  Vec3 GetTangent(float t) const;
  // From the spline's own frame into that of the way, without the stretching.
  Vec3 Turn(Vec3 v) const;

 private:
  Ref<BezierSpline> m_spline;
  Affine m_space;  // its origin is the start
  float m_scaleFactor = 1;
};

}  // namespace game
