// Blends the colours of the globe's world between the look of the story and that of the hard mode.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

class LevelSelectVolumeCross : public Component {
 public:
  struct Params {
    float ColorAdjustments_PostExposure = 0;
    float ColorAdjustments_Contrast = 0;
    Color ColorAdjustments_ColorFilter;
    float ColorAdjustments_HueShift = 0;
    float ColorAdjustments_Saturation = 0;
    float WhiteBalance_Temperature = 0;
    float WhiteBalance_Tint = 0;
    FIELDS(Params, ColorAdjustments_PostExposure, ColorAdjustments_Contrast, ColorAdjustments_ColorFilter,
           ColorAdjustments_HueShift, ColorAdjustments_Saturation, WhiteBalance_Temperature,
           WhiteBalance_Tint)
  };
  Params normalParam, smashParam;
  FIELDS(LevelSelectVolumeCross, normalParam, smashParam)

  // 0: the story's, 1: the hard mode's.
  void Interp(float t);
};

}  // namespace game
