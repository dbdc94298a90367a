/*
 * Slides and fades a line in unscaled time, so slowed or stopped game time doesn't hold it up.
 */
#include "ui/dialogs/FloatingLine.h"

#include "engine/interface/WidgetGroup.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"

namespace game {

Routine FloatingLine::FloatIn() {
  m_cg->SetAlpha(0);
  m_root->SetLocalPosition({0, -100, 0});
  return Float(0, 1);
}

Routine FloatingLine::Float(float height, float alpha) {
  // Not awaited, so it runs alongside the fade, which takes the same 0.2 seconds.
  DoLocalTranslateY(m_root, height, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
  co_await DoAlpha(*m_cg, alpha, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
}

}  // namespace game
