/*
 * Starts tweens on parts of views, each in unscaled time, so that they run on while the game's
 * time is slowed or stopped. SlideIn is made of Fade and SlideTo, and Pulse goes on until
 * StopPulse ends it. KeepOnScreen needs no tween: it shifts a rect at once, measured against the
 * UI camera.
 */
#include "ui/ViewMotions.h"

#include "core/TransformExt.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/picture/Camera.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "ui/UIManager.h"

namespace game::ViewMotions {

Tween ScaleTo(Transform& part, float scale, float duration, TweenMode mode) {
  return DoScale(part, {scale, scale, scale}, duration, mode).SetIsUnscaleTime(true);
}

Tween Fade(WidgetGroup& group, float alpha, float duration) {
  return DoAlpha(group, alpha, duration, TweenMode::Smooth).SetIsUnscaleTime(true);
}

Tween SlideTo(Transform& part, float x, float duration) {
  return DoLocalTranslateX(part, x, duration, TweenMode::Smooth).SetIsUnscaleTime(true);
}

Tween SlideIn(WidgetGroup& group, float homeX, float aside, float duration) {
  // With homeX 0 and aside 100 the group jumps to x = 100 while it is invisible, then slides back
  // to 0. The fade runs beside the move.
  group.SetAlpha(0);
  TransformExt::SetLocalPositionX(group.GetTransform(), homeX + aside);
  Fade(group, 1, duration);
  return SlideTo(group.GetTransform(), homeX, duration);
}

void Pulse(WidgetGroup& prompt) {
  prompt.Owner().SetActive(true);
  prompt.SetAlpha(0.6f);  // there is a way on at any moment
  DoAlpha(prompt, 1, 1.5f).SetCustomCurve("UI_Pingpong").SetLoopTimes(-1).SetIsUnscaleTime(true);
}

void StopPulse(WidgetGroup& prompt) {
  StopAllTween(prompt, false);
  prompt.Owner().SetActive(false);
}

void KeepOnScreen(UIRect& part, float margin, float upperBar, float lowerBar) {
  const Vec3 middle = UIManager::UICamera().GetTransform().Position();
  const Vec2 reach = UIManager::UICamera().Reach(1) - Vec2{margin, margin};
  const std::array<Vec3, 4> corners = part.Corners();
  // The bars count as parts of the rect: they lengthen it downwards and upwards, so that it stops
  // short of them.
  const Vec3 low = corners[0] - middle - Vec3{0, lowerBar, 0};
  const Vec3 high = corners[2] - middle + Vec3{0, upperBar, 0};
  const auto back = [](float from, float to, float limit) {
    // With a limit of 10, a span from 8 to 13 gives 0 - 3 = -3, one from -12 to -5 gives 2 - 0 =
    // 2, and one that fits gives 0.
    return std::max(0.0f, -limit - from) - std::max(0.0f, to - limit);
  };
  const Vec3 way{back(low.x, high.x, reach.x), back(low.y, high.y, reach.y), 0};
  if (way != Vec3{}) part.SetPosition(part.Position() + way);
}

}  // namespace game::ViewMotions
