/*
 * Animates the width of a line, always keeping both of its ends equal.
 */
#include "fx/tweens/LineRendererExtension.h"

#include "engine/picture/LineRenderer.h"
#include "fx/tweens/TweenMotion.h"

namespace game {

Tween LineRendererExtension::DoWidth(LineRenderer& line, float target, float duration, TweenMode mode) {
  const Ref<LineRenderer> ref = &line;
  // Only startWidth is read, so a line that goes from 2 to 6 becomes evenly wide with the first
  // write.
  const auto motion = MoveTo([ref] { return ref->startWidth; },
                             [ref](float width) { ref->startWidth = ref->endWidth = width; }, target);
  return EasyTween::StartTween(&line, TweenValue::LineWidth, motion, duration, mode);
}

}  // namespace game
