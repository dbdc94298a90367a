#include "ui/dialogs/BlurBackground.h"

#include "core/UIViewName.h"
#include "engine/interface/Image.h"
#include "ui/UIManager.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(BlurBackground)

void BlurBackground::InitOnce() {
  m_usualAlpha = m_mask->Alpha();
  PointerEventTrigger::Of(m_mask).OnClick({this, &BlurBackground::OnTap});
}

void BlurBackground::SetAlpha(float alpha) { m_mask->SetAlpha(alpha); }

void BlurBackground::OnTap() {
  const Params tapped = UIParameters();
  if (tapped.registerClose && tapped.callback) tapped.callback();
}

void DimmingView::Init() {
  if (!m_mask.IsOpen())
    m_mask = UIManager::OpenView(
        UIViewName::BlurBackground,
        BlurBackgroundParams{.registerClose = registerClose, .callback = {this, &DimmingView::OnClose}},
        {.parent = &GetTransform()});
  if (m_mask) m_mask->GetTransform().SetSiblingIndex(0);
}

void DimmingView::SetDimming(float alpha) {
  if (auto* background = m_mask.As<BlurBackground>()) background->SetAlpha(alpha);
}

void DimmingView::Clear() { UIManager::CloseView(m_mask); }

}  // namespace game
