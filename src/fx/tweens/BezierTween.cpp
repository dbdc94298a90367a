/*
 * Carries a transform along a spline, or turns it to the line's tangent, by reading the line at
 * the tween's progress and handing the result to a setter. The line is read during the tween, not
 * copied at the call, so a change to it meanwhile alters the path.
 */
#include "fx/tweens/BezierTween.h"

#include "engine/scene/BezierSpline.h"
#include "engine/scene/Transform.h"
#include "fx/tweens/TweenMotion.h"

namespace game {

Tween BezierTween::DoBezierTranslate(BezierSpline& spline, Transform& transform, float duration,
                                     TweenMode mode) {
  return EasyTween::StartTween(&transform, TweenValue::BezierTranslate,
                               FollowPath([line = Ref(&spline)](float t) { return line->Point(t); },
                                          Setter(transform, &Transform::SetPosition)),
                               duration, mode);
}

Tween BezierTween::DoBezierDirection(BezierSpline& spline, Transform& transform, float duration,
                                     TweenMode mode) {
  // The kind differs from that of DoBezierTranslate, so one transform can travel and turn at once;
  // with a shared kind the second call would stop the first.
  return EasyTween::StartTween(&transform, TweenValue::BezierDirection,
                               FollowPath([line = Ref(&spline)](float t) { return line->Tangent(t); },
                                          [target = Ref(&transform)](Vec3 forward) {
                                            target->SetRotation(Quat::LookRotation(forward));
                                          }),
                               duration, mode);
}

}  // namespace game
