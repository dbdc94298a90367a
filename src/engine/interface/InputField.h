#pragma once

#include "engine/base/Delegate.h"
#include "engine/interface/Control.h"
#include "engine/interface/Text.h"

namespace engine {

// What the player may write into a field.
enum class FieldContent { Anything, WholeNumbers, Numbers };
ENUM_NAMES(FieldContent, Anything, WholeNumbers, Numbers)

// Text that the player writes: one line, or several.
class InputField : public Control, public DragHandler {
 public:
  const std::string& GetText() const { return m_text; }
  void SetText(std::string text, bool notify = true);
  // After every change of the text.
  Event<std::string>& Changed() { return m_changed; }
  // The player has finished: with Return, with Escape, which brings back the old text, or by pressing
  // somewhere else.
  Event<std::string>& EditEnded() { return m_editEnded; }
  // Only with Return.
  Event<std::string>& Submitted() { return m_submitted; }

  // 0 for any number of characters.
  void SetLongest(int characters) { m_longest = characters; }
  void SetContent(FieldContent content);
  Text* TextPart() const { return m_textPart; }
  // Seen while there is no text.
  Text* Placeholder() const { return m_placeholder; }

  // The field that hears the keys, or none.
  static InputField* Focused();
  bool IsFocused() const { return Focused() == this; }
  void Focus();
  void EndEdit();

  void OnPointerPress(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

  FIELDS_EXTENDING(InputField, Control, m_text, m_longest, m_content, m_hasLines, m_textPart, m_placeholder)

 protected:
  void MakeParts() override;

 private:
  void ShowText();
  void ShowCaret();
  void Scroll(float caret);
  void ScrollLines(const Rect& caret);
  void MoveByLine(float lines, bool selects);
  int LetterUnder(const PointerEvent& event) const;
  void HearKeys();
  void HearShortcuts();
  void MoveCaret(int letter, bool selects);
  // In place of what is selected.
  void Write(const std::string& text);
  std::string Selected() const;
  bool Accepts(char32_t letter) const;

  std::string m_text, m_textBefore;
  int m_longest = 0;
  FieldContent m_content = FieldContent::Anything;
  bool m_hasLines = false;  // the text wraps, and Return begins a new line
  Ref<Text> m_textPart, m_placeholder;
  Ref<UIRect> m_caretMark, m_selectionMark;
  int m_caret = 0, m_anchor = 0;  // letters; what lies between the two is selected
  float m_scrolled = 0;           // how far the text has been moved, to the left or, with lines, upwards
  float m_blinkStart = 0;
  Event<std::string> m_changed, m_editEnded, m_submitted;
};

}  // namespace engine
