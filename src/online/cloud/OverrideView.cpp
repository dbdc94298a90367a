/*
 * Unlocks its confirm button only while the typed text equals the word behind WriteKey. InitOnce
 * binds the texts once, Init fills them for each opening, and each change of the input runs
 * ShowConfirm.
 */
#include "online/cloud/OverrideView.h"

#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(OverrideView)

void OverrideView::InitOnce() {
  BindValueFrom(m_titleText, m_title);
  BindValueFrom(m_confirmText, m_confirm);
  BindValueFrom(m_tipText, m_additionalTip);
  // Reads WriteKey when the text is set, not when it is bound: "Type {0}" with "Cloud" becomes
  // "Type Cloud".
  BindValueFrom(m_conditionText, m_condition, [this](const std::string& text) {
    return Format(text, I18NVM::TextOf(UIParameters().WriteKey));
  });
  m_input->Changed().Add([this](const std::string&) { ShowConfirm(); });
  BindSubmitTo(m_input, m_confirmBtn);
}

void OverrideView::Init() {
  const Params& params = UIParameters();
  m_title = I18NVM::GetPlainText(params.TitleKey);
  m_confirm = I18NVM::GetPlainText(params.ConfirmKey);
  m_condition = nullptr;  // the same text may come with another word
  m_condition = I18NVM::GetPlainText(params.ContentKey);
  m_tipText->Owner().SetActive(!params.AdditionalTipKey.empty());
  if (!params.AdditionalTipKey.empty()) m_additionalTip = I18NVM::GetPlainText(params.AdditionalTipKey);
  SetUsingFont(*m_input->TextPart());
  m_input->SetText("");
  ShowConfirm();
}

void OverrideView::AfterAnimationInit() { m_input->Focus(); }

// An exact match: case and spaces count.
bool OverrideView::IsEqual() const { return m_input->GetText() == I18NVM::TextOf(UIParameters().WriteKey); }

void OverrideView::ShowConfirm() {
  m_confirmBtn->SetInteractable(IsEqual());
  m_confirmText->SetColor(IsEqual() ? EnableTextColor : DisableTextColor);
}

void OverrideView::OnConfirm() {
  // The text is compared again, so the button's state alone doesn't decide.
  if (IsClosed() || !IsEqual()) return;
  if (const Action confirm = UIParameters().OnConfirm) confirm();
  CloseSelf();
}

}  // namespace game
