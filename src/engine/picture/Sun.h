// The light of the scene: one sun and the sky around it. Without one, a friendly noon shines.
#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace engine {

// It shines along the object's forward direction.
class Sun : public Component {
 public:
  Color color{1, 0.93f, 0.8f, 1};
  float intensity = 1;
  float shadowStrength = 0.85f;
  float shadowDistance = 60;            // from the camera
  Color sky{0.72f, 0.84f, 1, 1};        // light from above
  Color ground{0.85f, 0.72f, 0.6f, 1};  // light from below
  float ambient = 0.55f;                // how much of both
  FIELDS(Sun, color, intensity, shadowStrength, shadowDistance, sky, ground, ambient)
};

}  // namespace engine
