/*
 * Animates the size and the anchored place of a rectangle through getters and setters that hold it
 * by Ref. Size and place are separate kinds, so a rectangle can move while it is resized.
 */
#include "fx/tweens/RectTransformExtension.h"

#include "core/TransformExt.h"
#include "core/WidgetExt.h"
#include "fx/tweens/TweenMotion.h"

namespace game {

Tween RectTransformExtension::DoWidth(UIRect& rect, float target, float duration, TweenMode mode) {
  const Ref<UIRect> ref = &rect;
  const auto motion = MoveTo([ref] { return ref->SizeDelta().x; },
                             [ref](float size) { TransformExt::SetWidth(*ref, size); }, target);
  return EasyTween::StartTween(&rect, TweenValue::RectTransformSize, motion, duration, mode);
}

// Because the kind is shared with DoWidth, calling both in a row leaves only the height moving.
Tween RectTransformExtension::DoHeight(UIRect& rect, float target, float duration, TweenMode mode) {
  const Ref<UIRect> ref = &rect;
  const auto motion = MoveTo([ref] { return ref->SizeDelta().y; },
                             [ref](float size) { TransformExt::SetHeight(*ref, size); }, target);
  return EasyTween::StartTween(&rect, TweenValue::RectTransformSize, motion, duration, mode);
}

Tween RectTransformExtension::DoAnchoredTranslate(UIRect& rect, Vec3 target, float duration, TweenMode mode) {
  // The anchored position has just x and y, so the depth is read from the local position and
  // written back there by the setter.
  const auto get = [ref = Ref(&rect)] {
    const Vec2 place = ref->AnchoredPosition();
    return Vec3(place.x, place.y, ref->LocalPosition().z);
  };
  const auto set = [ref = Ref(&rect)](Vec3 place) {
    ref->SetAnchoredPosition(place.XY());
    TransformExt::SetLocalPositionZ(*ref, place.z);
  };
  return EasyTween::StartTween(&rect, TweenValue::RectTransformPosition, MoveTo(get, set, target), duration,
                               mode);
}

}  // namespace game
