/*
 * Opens one child line for each enabled operation and tells other code when the list appears and
 * goes. A list without operations closes at once.
 */
#include "ui/ingame/notices/OperationTips.h"

#include "core/UIViewName.h"
#include "core/events/ui/Tips.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(KeyboardMapView)
REGISTER_CLASS(OperationTips)

void KeyboardMapView::Init() {
  m_key->SetText(UIParameters().KeyName);
  SetTextAndFont(m_text, UIParameters().OperationKey);
}

void OperationTips::Init() {
  if (UIParameters().Operations.empty()) return CloseSelf();
  for (const KeyboardOperation& key : UIParameters().Operations)
    if (key.IsEnable)
      m_keys.Open(UIViewName::KeyboardMap, m_containerRoot,
                  KeyboardMapView::Params{key.KeyName, key.OperationKey});
  EventManager_::Instance().DispatchEvent<UIEvent::ShowOperationTip>();
}

void OperationTips::Clear() {
  // The same test as in Init, so a list that closed before announcing itself doesn't announce its
  // end either.
  if (!UIParameters().Operations.empty())
    EventManager_::Instance().DispatchEvent<UIEvent::CloseOperationTip>();
}

}  // namespace game
