#pragma once

#include "engine/base/Delegate.h"
#include "engine/interface/Control.h"

namespace engine {

class Text;

// A line of text that the player writes.
class InputField : public Control, public PointerClickHandler, public DragHandler {
 public:
  enum class Accepts { Anything, WholeNumbers, Numbers, LettersAndDigits, Secret };

  const std::string& GetText() const { return m_text; }
  void SetText(std::string text, bool notify = true);
  // After every change of the text.
  Event<std::string>& Changed() { return m_changed; }
  // The player has finished: with Return, Escape or by pressing somewhere else.
  Event<std::string>& EditEnded() { return m_editEnded; }
  // Only with Return.
  Event<std::string>& Submitted() { return m_submitted; }

  void SetLongest(int characters) { m_longest = characters; }
  void SetAccepts(Accepts accepts) { m_accepts = accepts; }
  bool IsReadOnly() const { return m_isReadOnly; }
  void SetReadOnly(bool readOnly) { m_isReadOnly = readOnly; }
  Text* TextPart() const { return m_textPart; }
  Text* Placeholder() const { return m_placeholder; }

  // The field that hears the keys, or none.
  static InputField* Focused();
  bool IsFocused() const { return Focused() == this; }
  void Focus();
  void EndEdit();

  void OnPointerPress(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

  FIELDS_EXTENDING(InputField, Control, m_text, m_longest, m_accepts, m_isReadOnly, m_textPart, m_placeholder)

 protected:
  void MakeParts() override;

 private:
  void ShowText();
  std::string m_text, m_textBefore;
  int m_longest = 0;  // characters; 0 for any number
  Accepts m_accepts = Accepts::Anything;
  bool m_isReadOnly = false;
  Ref<Text> m_textPart, m_placeholder;
  int m_caret = 0, m_selectionEnd = 0;  // characters; between the two lies what is selected
  Event<std::string> m_changed, m_editEnded, m_submitted;
};
ENUM_NAMES(InputField::Accepts, Anything, WholeNumbers, Numbers, LettersAndDigits, Secret)

}  // namespace engine
