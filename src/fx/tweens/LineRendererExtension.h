// Tweens of lines.
#pragma once

#include "fx/tweens/Tween.h"

namespace game {

inline namespace LineRendererExtension {

Tween DoWidth(LineRenderer& line, float target, float duration, TweenMode mode = TweenMode::Normal);

}  // namespace LineRendererExtension

}  // namespace game
