/*
 * Turns a wheel and counts the seconds in unscaled time, so that a slowed game doesn't slow them.
 */
#include "ui/dialogs/WaitView.h"

#include "engine/scene/Time.h"

namespace game {

REGISTER_CLASS(WaitView)

void WaitView::Refresh() {
  m_timer += Time::UnscaledDelta();
  m_wheel->SetLocalRotation(Quat::Euler(0, 0, -180 * m_timer));
  // -1 has to be ruled out first, since the timer is greater than that from the start.
  if (UIParameters().Duration != -1 && m_timer > UIParameters().Duration) CloseSelf();
}

}  // namespace game
