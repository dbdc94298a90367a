/*
 * Turns the elapsed share of a tween, cut to 0 to 1, into eased progress.
 */
#include "fx/tweens/TweenMode.h"

#include "core/GameFunction.h"
#include "engine/base/Curve.h"

namespace game {

float TweenModeLerp::Lerp(TweenMode mode, float t, const Curve* curve) {
  t = Clamp01(t);
  switch (mode) {
    case TweenMode::Custom:
      return curve ? curve->Evaluate(t) : t;
    case TweenMode::Smooth:
      return GameFunction::smoothLerp(t);
    case TweenMode::Parabola:
      return 2 * t - t * t;
    case TweenMode::Accelerated:
      return t * t;
    case TweenMode::Constant:
      return 1;
    case TweenMode::Resilience:
      // Peaks near 1.107 at t = 0.763 and is back at 1 for t = 1.
      return 2.9f * t - 1.9f * t * t;
    case TweenMode::CompleteParabola:
      // 1 at t = 0.5 and 0 again at t = 1.
      return 4 * t - 4 * t * t;
    default:
      return t;
  }
}

}  // namespace game
