#include "story/dialogue/DialogBox.h"

#include "ui/UIAnimation.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(DialogBoxVM)
REGISTER_CLASS(DialogBox)

void DialogBoxVM::UpdateText(const std::string& textID) { Dialog = I18NVM::GetPlainText(textID); }

void DialogBox::InitOnce() {
  BindValueFrom(m_text, dialogBoxVM->Dialog);
  originScale = GetTransform().LocalScale();
}

void DialogBox::Init() {
  target = UIParameters().target;
  // The base wants it in the target's own space, where it also grows with the speaker.
  if (target) offset = target->InverseTransformVector(UIParameters().offset);
  dialogBoxVM->UpdateText(UIParameters().dialogID);
  autoCloseTimer = UIParameters().duration;
  UpdateViewPosition();
}

void DialogBox::Refresh() {
  TrackingView::Refresh();
  autoCloseTimer -= Time::UnscaledDelta();
  if (autoCloseTimer <= 0) CloseSelf();
}

Routine DialogBox::ShowAnimation() { return UIAnimation::Scale(true, originScale, &GetTransform()); }
Routine DialogBox::HideAnimation() { return UIAnimation::Scale(false, originScale, &GetTransform()); }

}  // namespace game
