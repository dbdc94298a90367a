// How much effort goes into the picture.
#pragma once

namespace engine {

struct QualitySettings {
  int textureLimit = 0;  // 1: textures at half their size, 2: at a quarter
  bool anisotropicTextures = true;
  bool shadows = true;
  int shadowResolution = 1024;
  // From kMiddleDetail on, surfaces shine. With kFullDetail, shadows are softer and corners darken.
  static constexpr int kMiddleDetail = 200, kFullDetail = 300;
  int shaderDetail = kFullDetail;

  static QualitySettings& Get();
};

}  // namespace engine
