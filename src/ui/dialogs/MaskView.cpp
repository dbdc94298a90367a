/*
 * Closes and opens the screen by animating the "_Scale" of a material. Covering and uncovering are
 * two openings of the same view with opposite parameters: the first stays until Uncover closes it,
 * the second closes itself.
 */
#include "ui/dialogs/MaskView.h"

#include "core/UIViewName.h"
#include "engine/interface/Image.h"
#include "engine/scene/Time.h"
#include "fx/sound/AudioManager.h"
#include "ui/UIManager.h"

namespace game {

REGISTER_CLASS(MaskView)

void MaskView::Cover(Action covered) {
  UIManager::OpenView(UIViewName::Mask, Params{.isShow = true}, {.opened = std::move(covered)});
}

void MaskView::Uncover(Action uncovered) {
  UIManager::CloseView(UIViewName::Mask);
  UIManager::OpenView(UIViewName::Mask, Params{.isShow = false}, {.closed = std::move(uncovered)});
}

void MaskView::InitOnce() {
  Graphic* image = Get<RawImage>("RawImage");
  m_material = image->GetMaterial()->Copy();
  image->SetMaterial(m_material);
}

Routine MaskView::ShowAnimation() {
  m_isAnimated = true;
  const bool isShow = UIParameters().isShow;
  const auto show = [&](float progress) {
    // Covering runs the curve backwards: with the default curve and max 1, progress 0 gives scale
    // 1 and progress 1 gives 0. Uncovering goes from 0 to 1.
    m_material->SetFloat("_Scale", max * Clamp01(curve.Evaluate(isShow ? 1 - progress : progress)));
  };
  // Sets the starting scale before the first wait, so no frame shows the material as the last run
  // left it.
  show(0);
  // The first frames of what is uncovered take longer, and the opening would leap.
  constexpr int kFirstFrames = 2;
  for (int i = 0; i < kFirstFrames && !isShow; ++i) co_await NextFrame();
  AudioManager::Instance().PlayAudio(isShow ? AudioType::ui_out : AudioType::ui_in);
  for (float timer = 0; timer < duration;) {
    timer += Time::UnscaledDelta();
    show(timer / duration);
    co_await NextFrame();
  }
  m_isAnimated = false;
}

void MaskView::Refresh() {
  // Only the uncovering view ends here, once its animation has cleared the flag.
  if (!m_isAnimated && !UIParameters().isShow) CloseSelf();
}

}  // namespace game
