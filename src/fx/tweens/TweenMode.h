// How a tween's progress is eased.
#pragma once

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

enum class TweenMode {
  Custom,            // along the tween's own curve; evenly without one
  Normal,            // evenly
  Smooth,            // slow at both ends
  Parabola,          // slow at the end
  Accelerated,       // slow at the beginning
  Constant,          // at the target at once
  Resilience,        // a tenth too far, and back
  CompleteParabola,  // to the target and back
};
ENUM_NAMES(TweenMode, Custom, Normal, Smooth, Parabola, Accelerated, Constant, Resilience, CompleteParabola)

namespace TweenModeLerp {
// t: 0 to 1. What it gives may go beyond either.
float Lerp(TweenMode mode, float t, const Curve* curve = nullptr);
}  // namespace TweenModeLerp

}  // namespace game
