// The light of the scene: one sun and the sky around it. Without one, a friendly noon shines.
#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace engine {

// It shines along the object's forward direction.
class Sun : public Component {
 public:
  Color color{1, 0.95f, 0.84f, 1};
  float intensity = 0.95f;
  float shadowStrength = 0.85f;
  float shadowDistance = 60;         // from the camera
  Color sky{0.86f, 0.92f, 1, 1};     // light from above
  Color ground{1, 0.88f, 0.78f, 1};  // light from below
  float ambient = 0.55f;             // how much of both
  float haze = 2;                    // how quickly distance pales things
  FIELDS(Sun, color, intensity, shadowStrength, shadowDistance, sky, ground, ambient, haze)
};

}  // namespace engine
