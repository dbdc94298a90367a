// How much effort goes into the picture.
#pragma once

namespace engine {

struct QualitySettings {
  int textureLimit = 0;  // 1: textures at half their size, 2: at a quarter
  bool anisotropicTextures = true;
  bool shadows = true;
  int shadowResolution = 1024;
  int shaderDetail = 300;

  static QualitySettings& Get();
};

}  // namespace engine
