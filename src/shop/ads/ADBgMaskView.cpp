#include "shop/ads/ADBgMaskView.h"

#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(ADBgMaskView)

void ADBgMaskView::InitOnce() { OnClick(m_button, {this, &ADBgMaskView::CloseSelf}); }

}  // namespace game
