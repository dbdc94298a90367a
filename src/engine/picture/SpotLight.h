// A lamp that shines along its object's forward direction, seen as a beam of light.
#pragma once

#include "engine/picture/Renderer.h"

namespace engine {

class SpotLight : public Renderer {
 public:
  SpotLight();

  Color color{1, 0.96f, 0.8f, 1};
  float intensity = 1;  // 0: dark; 4 is glaring
  float range = 10;
  float angle = 20;  // from one edge of the beam to the other, in degrees
  FIELDS_EXTENDING(SpotLight, Renderer, color, intensity, range, angle)

  Bounds WorldBounds() const override;
  void AddTo(DrawList& list) const override;
};

}  // namespace engine
