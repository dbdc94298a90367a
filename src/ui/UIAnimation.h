// Animations that many widgets share. All run in real time, so that the interface moves while the game is
// paused.
#pragma once

#include <functional>
#include <string_view>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"
#include "fx/tweens/Tween.h"
#include "fx/tweens/TweenMode.h"

namespace game::UIAnimation {

// Routines for the caller to run or to wait for. They end early with what they move.

// Pops up by a third and settles.
Routine Bounce(Ref<Transform> view, Vec3 originScale);
// Grows from nothing to originScale, or shrinks from its present size to nothing.
Routine Scale(bool isShow, Vec3 originScale, Ref<Transform> transform);
// To a place in the world.
Routine FlyTo_Duration(Ref<Transform> self, Vec3 targetPos, float duration,
                       std::function<void()> callBack = nullptr);
Routine FlyTo_Velocity(Ref<Transform> self, Vec3 targetPos, float velocity,
                       std::function<void()> callBack = nullptr);
// Moves away and fades.
Routine FloatOut(Ref<Transform> self, Ref<WidgetGroup> group, Vec3 direction, float duration, float distance);

// From nothing to its full size, and from its present size to nothing.
Tween PopIn(Transform& transform, float duration, TweenMode mode);
Tween PopOut(Transform& transform, float duration, TweenMode mode);

// Fades in while it grows from a share of its size, and the reverse.
Tween ZoomIn(WidgetGroup& group, float from, float duration);
Tween ZoomOut(WidgetGroup& group, float to, float duration);

// Tweens beside those that widgets are given otherwise: they replace none.
Tween TweenMoveLocalPosition(Transform& targetTransform, Vec3 targetLocalPosition, float duration,
                             std::string_view curveName);
Tween TweenMoveLocalScaleX(Transform& targetTransform, float targetValue, float duration);
Tween TweenMoveLocalScaleY(Transform& targetTransform, float targetValue, float duration,
                           std::string_view curveName);
Tween TweenMovePreferredHeight(LayoutElement& layout, float target, float duration);

}  // namespace game::UIAnimation
