/*
 * Gives texts that announce their own changes. Setters drop equal values and otherwise store first
 * and raise the event after, so a listener reads the new state. A text with arguments keeps no
 * result but formats its base anew on each read.
 */
#include "ui/binding/I18NBO.h"

namespace game {

void I18NBO_PlainText::SetGroup(std::string text, std::shared_ptr<Font> font) {
  if (text == m_text && font == m_font) return;
  m_text = std::move(text);
  m_font = std::move(font);
  InvokeValueChangedEvent();
}

std::string I18NBO_ParamsText::GetText() const {
  if (!m_base) return "";
  return m_args.empty() ? m_base->GetText() : FormatTexts(m_base->GetText(), m_args);
}

std::shared_ptr<Font> I18NBO_ParamsText::GetFontAsset() const {
  return m_base ? m_base->GetFontAsset() : nullptr;
}

void I18NBO_ParamsText::SetBase(std::shared_ptr<I18NBO_PlainText> base) {
  if (base == m_base) return;
  m_base = std::move(base);
  InvokeValueChangedEvent();
  Follow(m_base);
}

void I18NBO_ParamsText::SetBoth(std::shared_ptr<I18NBO_PlainText> base, std::vector<std::string> args) {
  if (base == m_base && args == m_args) return;
  m_base = std::move(base);
  m_args = std::move(args);
  InvokeValueChangedEvent();
}

// Follows one base at a time. The handler holds a bare pointer to this object, so it must come off
// the old base before that is let go; null, as the destructor passes, only detaches.
void I18NBO_ParamsText::Follow(std::shared_ptr<I18NBO_PlainText> base) {
  if (m_followed) m_followed->RemoveHandler(this, &I18NBO_ParamsText::InvokeValueChangedEvent);
  m_followed = std::move(base);
  if (m_followed) m_followed->OnValueChanged(this, &I18NBO_ParamsText::InvokeValueChangedEvent);
}

}  // namespace game
