/*
 * Colours the mask, fades it to nothing and closes itself, in unscaled time. A continuous one gets
 * no tween and keeps its colour.
 */
#include "ui/dialogs/TipMask.h"

#include "fx/tweens/UITweenExtension.h"

namespace game {

REGISTER_CLASS(TipMask)

void TipMask::Init() {
  m_image->SetColor(color);
  if (UIParameters().isContinuous) return;
  m_tween = DoAlpha(*m_image, 0, duration, TweenMode::Accelerated)
                .SetIsUnscaleTime(true)
                .OnCompleted({this, &TipMask::CloseSelf});
}

// A fade that is cut short must not go on to close the view later.
void TipMask::Clear() { m_tween.StopImmediately(); }

}  // namespace game
