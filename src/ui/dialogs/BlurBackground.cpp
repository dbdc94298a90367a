#include "ui/dialogs/BlurBackground.h"

#include "core/UIViewName.h"
#include "engine/interface/UIRect.h"
#include "ui/UIManager.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(BlurBackground)

void BlurBackground::InitOnce() { PointerEventTrigger::Of(m_mask).OnClick({this, &BlurBackground::OnTap}); }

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

void DimmingView::Clear() { UIManager::CloseView(m_mask); }

}  // namespace game
