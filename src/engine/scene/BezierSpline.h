// A smooth line that lies in the world with its object.
#pragma once

#include "engine/base/Spline.h"
#include "engine/scene/Component.h"

namespace engine {

class BezierSpline : public Component {
 public:
  // In the world; t runs from 0 to 1 over the whole line.
  Vec3 Point(float t) const;
  Vec3 Tangent(float t) const;
  float Length() const;

  Spline line;
  FIELDS(BezierSpline, line)
};

}  // namespace engine
