/*
 * Looks up the target's IClickable once, at creation, and passes clicks on to it; with none found,
 * a click does nothing.
 */
#include "core/components/ClickableProxy.h"

namespace game {

REGISTER_CLASS(ClickableProxy)

void ClickableProxy::OnCreate() {
  if (Target) m_clickable = Target->Get<IClickable>();
}

void ClickableProxy::Click() {
  if (m_clickable) m_clickable->Click();
}

}  // namespace game
