/*
 * Moves, scales and fades parts of the interface, in two ways. Some functions return a Routine
 * built on Animate, which feeds an eased progress from 0 to 1 into a motion once a frame; the
 * others set up a Tween and return it. Both run on unscaled time, so they go on while the game's
 * time is slowed or stopped.
 */
#include "ui/UIAnimation.h"

#include "core/GameFunction.h"
#include "core/TransformExt.h"
#include "engine/interface/Layout.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/scene/Time.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/TweenMotion.h"
#include "fx/tweens/UITweenExtension.h"
#include "fx/tweens/ValueTween.h"

namespace game {

namespace {

Routine Animate(Ref<Transform> self, float duration, TweenMotion motion,
                std::function<void()> callBack = nullptr) {
  // The reference is tested again after each frame, since the object may be destroyed while the
  // routine waits.
  for (float timer = 0; timer < duration && self;) {
    timer += Time::UnscaledDelta();
    // The last frame usually overshoots: with a duration of 0.15 and frames of 0.1, the second
    // gives 0.2 / 0.15, which is cut to 1.
    motion(GameFunction::smoothLerp(Clamp01(timer / duration)));
    co_await NextFrame();
  }
  // If the object is gone, the callback isn't called either.
  if (!self) co_return;
  // Sets the exact end, and is the only step when the duration is 0 and the loop never runs.
  motion(1);
  if (callBack) callBack();
}

Tween TweenScaleAxis(Transform& transform, float Vec3::*axis, float target, float duration) {
  const Ref<Transform> ref = &transform;
  const auto set = [=](float value) {
    // Reads the scale anew and replaces one axis, so tweens of x and y can run side by side
    // without undoing each other.
    ref->SetLocalScale(TransformExt::With(ref->LocalScale(), axis, value));
  };
  return ValueTween::To(
             ref, [=] { return ref->LocalScale().*axis; }, set, target, duration, TweenMode::Resilience)
      .SetIsUnscaleTime(true);
}

}  // namespace

Routine UIAnimation::Bounce(Ref<Transform> view, Vec3 originScale) {
  return Animate(view, 0.15f, [=](float progress) {
    // Jumps to 1.3 times the scale and settles back; at a progress of 0.5 it is 1.15 times.
    view->SetLocalScale(originScale * LerpUnclamped(1.3f, 1, progress));
  });
}

Routine UIAnimation::Scale(bool isShow, Vec3 originScale, Ref<Transform> transform) {
  const auto shrink = MoveTo(Getter(*transform, &Transform::LocalScale),
                             Setter(*transform, &Transform::SetLocalScale), Vec3());
  // Hiding leads to zero, whereas showing starts from zero and ends at originScale, whatever the
  // scale was before.
  if (!isShow) return Animate(transform, 0.1f, shrink);
  return Animate(transform, 0.15f, [=](float progress) { transform->SetLocalScale(originScale * progress); });
}

Routine UIAnimation::FlyTo_Duration(Ref<Transform> self, Vec3 targetPos, float duration,
                                    std::function<void()> callBack) {
  const auto fly =
      MoveTo(Getter(*self, &Transform::Position), Setter(*self, &Transform::SetPosition), targetPos);
  return Animate(self, duration, fly, std::move(callBack));
}

Routine UIAnimation::FlyTo_Velocity(Ref<Transform> self, Vec3 targetPos, float velocity,
                                    std::function<void()> callBack) {
  // A distance of 300 at a velocity of 600 takes 0.5 seconds. The velocity must be above 0, as it
  // divides. If the object is already there, the duration is 0 and the callback still follows.
  return FlyTo_Duration(self, targetPos, Distance(self->Position(), targetPos) / velocity,
                        std::move(callBack));
}

Routine UIAnimation::FloatOut(Ref<Transform> self, Ref<WidgetGroup> group, Vec3 direction, float duration,
                              float distance) {
  auto fade = MoveTo(Getter(*group, &WidgetGroup::Alpha), Setter(*group, &WidgetGroup::SetAlpha), 0.0f);
  return Animate(self, duration, [=, origin = std::optional<Vec3>()](float progress) mutable {
    // The start is taken at the first step, not at the call, and kept in the lambda; read on every
    // step, it would add the way already gone again.
    if (!origin) origin = self->Position();
    self->SetPosition(*origin + direction * (distance * progress));
    fade(progress);
  });
}

Tween UIAnimation::PopIn(Transform& transform, float duration, TweenMode mode) {
  // Hidden at once, so that it isn't seen at its old size before the tween's first step. It ends
  // at a scale of 1, not at the one it had.
  transform.SetLocalScale({});
  return DoScale(transform, Vec3::One(), duration, mode).SetIsUnscaleTime(true);
}

Tween UIAnimation::ZoomIn(WidgetGroup& group, float from, float duration) {
  group.GetTransform().SetLocalScale(Vec3::One() * from);
  group.SetAlpha(0);
  DoScale(group.GetTransform(), Vec3::One(), duration, TweenMode::Smooth).SetIsUnscaleTime(true);
  // Only the fade is returned. The scale runs beside it for the same duration, so waiting for the
  // fade covers both.
  return DoAlpha(group, 1, duration, TweenMode::Smooth).SetIsUnscaleTime(true);
}

Tween UIAnimation::ZoomOut(WidgetGroup& group, float to, float duration) {
  // No start values are set here, unlike in ZoomIn: it leaves from the present scale and alpha.
  DoScale(group.GetTransform(), Vec3::One() * to, duration, TweenMode::Smooth).SetIsUnscaleTime(true);
  return DoAlpha(group, 0, duration, TweenMode::Smooth).SetIsUnscaleTime(true);
}

Tween UIAnimation::PopOut(Transform& transform, float duration, TweenMode mode) {
  // The scale stays at zero afterwards, until something such as PopIn raises it again.
  return DoScale(transform, {}, duration, mode).SetIsUnscaleTime(true);
}

Tween UIAnimation::TweenMoveLocalPosition(Transform& targetTransform, Vec3 targetLocalPosition,
                                          float duration, std::string_view curveName) {
  return ValueTween::To(&targetTransform, Getter(targetTransform, &Transform::LocalPosition),
                        Setter(targetTransform, &Transform::SetLocalPosition), targetLocalPosition, duration)
      .SetIsUnscaleTime(true)
      .SetCustomCurve(curveName);
}

Tween UIAnimation::TweenMoveLocalScaleX(Transform& targetTransform, float targetValue, float duration) {
  return TweenScaleAxis(targetTransform, &Vec3::x, targetValue, duration);
}

Tween UIAnimation::TweenMoveLocalScaleY(Transform& targetTransform, float targetValue, float duration,
                                        std::string_view curveName) {
  // The curve is set after the mode that TweenScaleAxis chooses for both axes; the x version keeps
  // that mode.
  return TweenScaleAxis(targetTransform, &Vec3::y, targetValue, duration).SetCustomCurve(curveName);
}

Tween UIAnimation::TweenMovePreferredHeight(LayoutElement& layout, float target, float duration) {
  // Changes the preferred height, not the scale, so the content isn't squeezed by the tween
  // itself.
  return ValueTween::To(&layout, Getter(layout, &LayoutElement::PreferredHeight),
                        Setter(layout, &LayoutElement::SetPreferredHeight), target, duration,
                        TweenMode::Parabola)
      .SetIsUnscaleTime(true);
}

}  // namespace game
