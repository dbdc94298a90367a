/*
 * Puts a dimming layer behind a popup and passes taps on it back to the popup, which by default
 * closes itself.
 */
#include "ui/dialogs/BlurBackground.h"

#include "core/UIViewName.h"
#include "ui/UIManager.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(BlurBackground)

void BlurBackground::InitOnce() {
  // Remembered before anything changes it, since Init returns to it after an earlier SetDimming.
  m_usualAlpha = m_mask->Alpha();
  PointerEventTrigger::Of(m_mask).OnClick({this, &BlurBackground::OnTap});
}

void BlurBackground::SetAlpha(float alpha) { m_mask->SetAlpha(alpha); }

void BlurBackground::OnTap() {
  const Params tapped = UIParameters();
  if (tapped.registerClose && tapped.callback) tapped.callback();
}

void DimmingView::BlurInit() {
  const BlurBackgroundParams mask{.registerClose = registerClose, .callback = {this, &DimmingView::OnClose}};
  if (BlurBackground* view = m_mask.Open(UIViewName::BlurBackground, &GetTransform(), mask))
    view->GetTransform().SetSiblingIndex(0);
}

void DimmingView::SetDimming(float alpha) {
  if (BlurBackground* background = m_mask.At(0)) background->SetAlpha(alpha);
}

}  // namespace game
