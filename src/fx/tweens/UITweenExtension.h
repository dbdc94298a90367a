// Tweens of what widgets show.
#pragma once

#include "engine/base/Math.h"
#include "fx/tweens/Tween.h"

namespace game {

// Inline, so that code in namespace game can call DoAlpha and the others without a qualifier,
// while the definitions may still name UITweenExtension.
inline namespace UITweenExtension {

Tween DoAlpha(Text& text, float to, float duration, TweenMode mode = TweenMode::Normal);
Tween DoAlpha(WidgetGroup& group, float to, float duration, TweenMode mode = TweenMode::Normal);
Tween DoAlpha(Image& image, float to, float duration, TweenMode mode = TweenMode::Normal);
Tween DoColor(Image& image, Color to, float duration, TweenMode mode = TweenMode::Normal);
// Shows from at once.
Tween DoFillAmount(Image& image, float from, float to, float duration, TweenMode mode = TweenMode::Normal);
// Shows from at once too, then whole numbers on the way to to, which may be the smaller one.
Tween DoNumberRoll(Text& text, int from, int to, float duration, TweenMode mode = TweenMode::Normal);

}  // namespace UITweenExtension

}  // namespace game
