// Tweens of the size and the place of rectangles.
#pragma once

#include "engine/base/Math.h"
#include "fx/tweens/Tween.h"

namespace game {

inline namespace RectTransformExtension {

// Of the size delta. They replace each other.
Tween DoWidth(UIRect& rect, float target, float duration, TweenMode mode = TweenMode::Normal);
Tween DoHeight(UIRect& rect, float target, float duration, TweenMode mode = TweenMode::Normal);

Tween DoAnchoredTranslate(UIRect& rect, Vec3 target, float duration, TweenMode mode = TweenMode::Normal);

}  // namespace RectTransformExtension

}  // namespace game
