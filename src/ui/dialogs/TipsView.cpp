#include "ui/dialogs/TipsView.h"

#include "ui/UIAnimation.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(TipsView)

void TipsView::InitOnce() { m_originScale = GetTransform().LocalScale(); }

void TipsView::Init() {
  SetTextAndFont(m_name, UIParameters().nameID);
  SetTextAndFont(m_info, UIParameters().detailID);
}

Routine TipsView::ShowAnimation() { return UIAnimation::Scale(true, m_originScale, &GetTransform()); }
Routine TipsView::HideAnimation() { return UIAnimation::Scale(false, m_originScale, &GetTransform()); }

}  // namespace game
