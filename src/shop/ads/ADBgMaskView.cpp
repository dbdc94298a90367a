/*
 * The button takes presses from Init until AwaitResult switches it off.
 */
#include "shop/ads/ADBgMaskView.h"

namespace game {

REGISTER_CLASS(ADBgMaskView)

void ADBgMaskView::Init() { m_button->SetInteractable(true); }
void ADBgMaskView::AwaitResult() { m_button->SetInteractable(false); }

}  // namespace game
