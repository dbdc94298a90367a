/*
 * Mixes two sets of colour settings into the post-processing component on the same object. Interp
 * writes every value afresh from the two sets, so calls don't build on each other and may come in
 * any order.
 */
#include "ui/screens/globe/LevelSelectVolumeCross.h"

#include "engine/picture/PostProcessing.h"
#include "engine/scene/SceneObject.h"

namespace game {

REGISTER_CLASS(LevelSelectVolumeCross)

void LevelSelectVolumeCross::Interp(float t) {
  PostProcessing* volume = GetComponent<PostProcessing>();
  if (!volume) return;
  const Params& a = normalParam;
  const Params& b = smashParam;
  // Either effect may be absent from the volume and is then skipped. With contrasts of 10 and 30,
  // a t of 0.25 gives 15.
  if (auto& colors = volume->colorAdjustments) {
    colors->postExposure = Lerp(a.ColorAdjustments_PostExposure, b.ColorAdjustments_PostExposure, t);
    colors->contrast = Lerp(a.ColorAdjustments_Contrast, b.ColorAdjustments_Contrast, t);
    colors->colorFilter = Lerp(a.ColorAdjustments_ColorFilter, b.ColorAdjustments_ColorFilter, t);
    colors->hueShift = Lerp(a.ColorAdjustments_HueShift, b.ColorAdjustments_HueShift, t);
    colors->saturation = Lerp(a.ColorAdjustments_Saturation, b.ColorAdjustments_Saturation, t);
  }
  if (auto& white = volume->whiteBalance) {
    white->temperature = Lerp(a.WhiteBalance_Temperature, b.WhiteBalance_Temperature, t);
    white->tint = Lerp(a.WhiteBalance_Tint, b.WhiteBalance_Tint, t);
  }
}

}  // namespace game
