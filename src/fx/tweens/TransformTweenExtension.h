// Tweens of places, rotations and scales. A transform has at most one of each kind, in the world and relative
// to its parent alike: a new one takes over from where the old one has left it, and the old one's callbacks
// never run.
#pragma once

#include "engine/base/Math.h"
#include "fx/tweens/Tween.h"
#include "fx/tweens/TweenValue.h"

namespace game {

inline namespace TransformTweenExtension {

Tween DoTranslate(Transform& transform, Vec3 target, float duration, TweenMode mode = TweenMode::Normal);
Tween DoLocalTranslate(Transform& transform, Vec3 target, float duration, TweenMode mode = TweenMode::Normal);
Tween DoScale(Transform& transform, Vec3 target, float duration, TweenMode mode = TweenMode::Normal);

// One coordinate; others may be tweened at the same time.
Tween DoTranslateX(Transform& transform, float target, float duration, TweenMode mode = TweenMode::Normal);
Tween DoTranslateY(Transform& transform, float target, float duration, TweenMode mode = TweenMode::Normal);
Tween DoTranslateZ(Transform& transform, float target, float duration, TweenMode mode = TweenMode::Normal);
Tween DoLocalTranslateX(Transform& transform, float target, float duration,
                        TweenMode mode = TweenMode::Normal);
Tween DoLocalTranslateY(Transform& transform, float target, float duration,
                        TweenMode mode = TweenMode::Normal);
Tween DoLocalTranslateZ(Transform& transform, float target, float duration,
                        TweenMode mode = TweenMode::Normal);

Tween DoRotation(Transform& transform, Quat target, float duration, TweenMode mode = TweenMode::Normal);
Tween DoLocalRotation(Transform& transform, Quat target, float duration, TweenMode mode = TweenMode::Normal);
// By an angle, which may be more than a whole turn: it is added to the Euler angles along the axis.
Tween DoRotation(Transform& transform, float angle, Vec3 axis, float duration,
                 TweenMode mode = TweenMode::Normal);
Tween DoLocalRotation(Transform& transform, float angle, Vec3 axis, float duration,
                      TweenMode mode = TweenMode::Normal);
// Turns until forward or up points that way; a zero target stands for the world's forward or up.
Tween DoForwardAxis(Transform& transform, Vec3 target, float duration, TweenMode mode = TweenMode::Normal);
Tween DoUpAxis(Transform& transform, Vec3 target, float duration, TweenMode mode = TweenMode::Normal);

// Along a curve that leaves towards startFactor, seen from the start, and arrives from targetFactor, seen
// from the target.
Tween DoBezierTranslate(Transform& transform, Vec3 target, Vec3 startFactor, Vec3 targetFactor,
                        float duration, TweenMode mode = TweenMode::Normal);
// Trembles sideways and up and down: heads for another place within the intensity after each interval, and
// ends where it began.
Tween DoShakeLocalXOY(Transform& transform, float intensity, float interval, float duration);

// These don't reach tweens that a sequence has taken.
void StopTween(Transform& transform, TweenValue tweenType);  // at the end value, with callbacks
void StopTweenImmediately(Transform& transform, TweenValue tweenType);
void StopAllTween(Component& component, bool isInvokeCallback);  // at their end values
void StopAllTweenImmediately(Transform& transform);

}  // namespace TransformTweenExtension

}  // namespace game
