// Colours and effects laid over the whole picture.
#pragma once

#include <optional>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class Camera;

struct Bloom {
  bool active = true;
  float intensity = 0.5f;
  float threshold = 0.95f;  // what is brighter shines; 0..1
  int maxIterations = 6;    // each doubles how far it does
  FIELDS(Bloom, active, intensity, threshold, maxIterations)
};
struct AmbientOcclusion {
  bool active = true;
  float intensity = 0.5f;
  FIELDS(AmbientOcclusion, active, intensity)
};
struct ColorAdjustments {
  bool active = true;
  float postExposure = 0;  // in stops
  float contrast = 0;      // -100..100
  Color colorFilter;
  float hueShift = 0;    // -180..180
  float saturation = 0;  // -100..100
  FIELDS(ColorAdjustments, active, postExposure, contrast, colorFilter, hueShift, saturation)
};
struct WhiteBalance {
  bool active = true;
  float temperature = 0;  // -100 (blue) .. 100 (warm)
  float tint = 0;         // -100 (green) .. 100 (pink)
  FIELDS(WhiteBalance, active, temperature, tint)
};

// The first active one holds for all cameras with post-processing.
class PostProcessing : public Component {
 public:
  // None if the camera has no post-processing.
  static const PostProcessing* For(const Camera& camera);

  std::optional<Bloom> bloom;
  std::optional<AmbientOcclusion> ambientOcclusion;
  std::optional<ColorAdjustments> colorAdjustments;
  std::optional<WhiteBalance> whiteBalance;
  FIELDS(PostProcessing, bloom, ambientOcclusion, colorAdjustments, whiteBalance)
};

}  // namespace engine
