/*
 * Each StartFlow creates a picture of its own below the widget, moves it across and destroys it at
 * the end, so several may run at once.
 */
#include "fx/effects/UILightFlow.h"

#include "engine/interface/Image.h"
#include "engine/scene/SceneObject.h"
#include "fx/tweens/TransformTweenExtension.h"

namespace game {

REGISTER_CLASS(UILightFlow)

void UILightFlow::StartFlow() {
  auto& widget = static_cast<UIRect&>(GetTransform());
  auto& light = SceneObject::Create<UIRect>("Flow", &widget).Add<RawImage>();
  light.SetTexture(tex);
  light.SetColor(color);
  light.SetHitTarget(false);
  const float width = widget.Size().x;
  light.GetRect().SetSizeDelta(widget.Size());
  // For a width of 200 it goes from -200 to 200, beginning and ending outside the widget.
  light.GetRect().SetAnchoredPosition({-width, 0});
  Tween tween = DoLocalTranslateX(light.GetRect(), width, flowSpendTime, tweenMode).SetIsUnscaleTime(true);
  if (tweenMode == TweenMode::Custom) tween.SetCustomCurve(tweenModeCustomKey);
  tween.OnCompleted([flow = Ref(&light.Owner())] { Destroy(flow); });
}

}  // namespace game
