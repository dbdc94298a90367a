// Tweens along a spline.
#pragma once

#include "fx/tweens/Tween.h"

namespace game {

inline namespace BezierTween {

Tween DoBezierTranslate(BezierSpline& spline, Transform& transform, float duration,
                        TweenMode mode = TweenMode::Normal);
// Forward follows the line's direction.
Tween DoBezierDirection(BezierSpline& spline, Transform& transform, float duration,
                        TweenMode mode = TweenMode::Normal);

}  // namespace BezierTween

}  // namespace game
