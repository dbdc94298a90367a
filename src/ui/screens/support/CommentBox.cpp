/*
 * Fills a question box from its parameters and closes it with the action that belongs to the
 * pressed button.
 */
#include "ui/screens/support/CommentBox.h"

#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(CommentBox)

void CommentBox::InitOnce() {
  // The parameters are read at the click, so a handler added once serves each later opening.
  OnClick(m_confirm, [this] { CloseWith(UIParameters().OnConfirm); });
}

void CommentBox::Init() {
  const Params& params = UIParameters();
  SetUsingFont(m_title).SetText(params.TitleKey.empty() ? params.TitleContent
                                                        : I18NVM::TextOf(params.TitleKey));
  SetTextAndFont(m_confirmText, params.ConfirmButtonKey.empty() ? "Confirm" : params.ConfirmButtonKey);
  SetTextAndFont(m_cancelText, params.CancelButtonKey.empty() ? "Cancel" : params.CancelButtonKey);
  // An empty action converts to false and hides its button.
  m_confirm->Owner().SetActive(static_cast<bool>(params.OnConfirm));
  m_cancel->Owner().SetActive(static_cast<bool>(params.OnCancel));
}

}  // namespace game
