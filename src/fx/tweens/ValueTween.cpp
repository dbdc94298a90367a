/*
 * Starts tweens of a float or a vector that the caller reads and writes through functions of its
 * own: MoveTo makes a motion of them, and EasyTween runs it under the kind Value, which any number
 * of tweens may share.
 */
#include "fx/tweens/ValueTween.h"

#include "fx/tweens/TweenMotion.h"

namespace game {

Tween ValueTween::To(Component* owner, std::function<float()> getter, std::function<void(float)> setter,
                     float target, float duration, TweenMode mode) {
  return EasyTween::StartTween(owner, TweenValue::Value, MoveTo(std::move(getter), std::move(setter), target),
                               duration, mode);
}

Tween ValueTween::To(Component* owner, std::function<Vec3()> getter, std::function<void(Vec3)> setter,
                     Vec3 target, float duration, TweenMode mode) {
  return EasyTween::StartTween(owner, TweenValue::Value, MoveTo(std::move(getter), std::move(setter), target),
                               duration, mode);
}

}  // namespace game
