#include "engine/interface/InputField.h"

#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/interface/Text.h"
#include "engine/interface/Theme.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER_CLASS(InputField);

namespace {
Ref<InputField> g_focused;
const bool g_reset = World::OnReset([] { g_focused = nullptr; });
}  // namespace

InputField* InputField::Focused() { return g_focused; }

void InputField::MakeParts() {
  const auto find = [this](Ref<Text>& part, const char* name) {
    Transform* found = part ? nullptr : GetTransform().FindDeep(name);
    if (found) part = found->Owner().Get<Text>();
  };
  find(m_textPart, "Text");
  find(m_placeholder, "Placeholder");
  if (m_textPart) return;
  if (!Owner().GetInChildren<Graphic>(true)) {
    Image& face = Owner().Add<Image>();
    face.SetSprite(Theme::Field());
    face.SetKind(ImageKind::Sliced);
  }
  m_textPart = &Theme::AddText(GetTransform(), "Text", Alignment::MiddleLeft);
  m_textPart->GetRect().Stretch(20, 0, 20, 0);
  m_textPart->SetWraps(false);
}

void InputField::OnEnable() {
  Control::OnEnable();
  ShowText();
}

void InputField::OnDisable() {
  EndEdit();
  Control::OnDisable();
}

void InputField::SetText(std::string text, bool notify) {
  if (text == m_text) return;
  m_text = std::move(text);
  m_caret = m_selectionEnd = static_cast<int>(ToCodePoints(m_text).size());
  ShowText();
  if (notify) m_changed(m_text);
}

void InputField::ShowText() {
  const size_t length = ToCodePoints(m_text).size();
  if (m_textPart) m_textPart->SetText(m_accepts == Accepts::Secret ? std::string(length, '*') : m_text);
  if (m_placeholder) m_placeholder->Owner().SetActive(length == 0);
}

void InputField::Focus() {
  if (IsFocused() || !IsWorking()) return;
  if (g_focused) g_focused->EndEdit();
  g_focused = this;
  m_textBefore = m_text;
}

void InputField::EndEdit() {
  if (!IsFocused()) return;
  g_focused = nullptr;
  m_editEnded(m_text);
}

void InputField::OnPointerPress(PointerEvent& event) { Control::OnPointerPress(event); }
void InputField::OnPointerClick(PointerEvent&) { Focus(); }
void InputField::OnDrag(PointerEvent&) {}

void InputField::OnFrame() {
  Control::OnFrame();
  if (!IsFocused()) return;
  if (Input::WentDown(0) && !IsPressed()) return EndEdit();
  if (!Input::TypedText().empty()) SetText(m_text + Input::TypedText());
  if (Input::WasTyped(Key::Backspace)) {
    std::u32string letters = ToCodePoints(m_text);
    if (!letters.empty()) letters.pop_back();
    SetText(ToUtf8(letters));
  }
  if (Input::WentDown(Key::Return)) {
    EndEdit();
    m_submitted(m_text);
  }
}

}  // namespace engine
