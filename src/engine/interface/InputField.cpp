/*
 * Lets the player edit a text through a caret and an anchor, both counted in code points, with the
 * selection between them. One field at a time has the focus, held in g_focused; while it does,
 * OnFrame hears the keys and then places the marks and scrolls the text. Typing, pasting and
 * deleting all go through Write, which replaces the selection and hands the result to SetText,
 * where the display and the listeners are brought up to date. Focus and EndEdit frame an edit and
 * tell the device what to expect.
 */
#include "engine/interface/InputField.h"

#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Mask.h"
#include "engine/interface/Text.h"
#include "engine/interface/Theme.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER_CLASS(InputField);

namespace {
Ref<InputField> g_focused;
AT_START(World::OnReset([] { g_focused = nullptr; }));

int LengthOf(const std::string& text) { return static_cast<int>(ToCodePoints(text).size()); }
}  // namespace

InputField* InputField::Focused() { return g_focused; }

// Parts

void InputField::MakeParts() {
  // A part that is already set is kept; otherwise it is looked up by name among the objects below.
  const auto find = [this](Ref<Text>& part, const char* name) {
    Transform* found = part ? nullptr : GetTransform().FindDeep(name);
    if (found) part = found->Owner().Get<Text>();
  };
  find(m_textPart, "Text");
  find(m_placeholder, "Placeholder");
  if (!m_textPart) {
    if (!HasPicture()) {
      Image& face = Owner().Add<Image>();
      face.SetSprite(Theme::Field());
      face.SetKind(ImageKind::Sliced);
    }
    UIRect& area = Theme::AddRect(GetTransform(), "Area");
    area.Stretch(16, m_hasLines ? 12 : 0, 16, m_hasLines ? 12 : 0);
    area.Owner().Add<Mask>();
    m_textPart = &Theme::AddText(area, "Text", m_hasLines ? Alignment::UpperLeft : Alignment::MiddleLeft);
  } else if (!m_textPart->GetComponentInParents<Mask>()) {
    // Scrolling moves the text past its area, so a text that was found needs a mask above it just
    // as a new one does.
    Owner().Add<Mask>();
  }
  m_textPart->SetWraps(m_hasLines);
  m_textPart->SetRich(false);
  // The marks hang below the text and so scroll with it. With the anchors in the middle and the
  // pivot in the lower left corner, their position is the offset of that corner from the middle of
  // the text, which is what ShowCaret works out.
  const auto addMark = [this](const char* name, Color color) {
    Image& mark = Theme::AddImage(m_textPart->GetTransform(), name, nullptr, color);
    mark.SetHitTarget(false);
    mark.GetRect().SetAnchors({0.5f, 0.5f});
    mark.GetRect().SetPivot({0, 0});
    mark.Owner().SetActive(false);
    return &mark.GetRect();
  };
  m_selectionMark = addMark("Selection", Theme::kAccent.WithAlpha(0.4f));
  m_caretMark = addMark("Caret", Theme::kInk);
}

void InputField::OnEnable() {
  Control::OnEnable();
  ShowText();
}

void InputField::OnDisable() {
  // Ends the edit first, so a disabled field does not keep the focus and its listeners still hear
  // the end.
  EndEdit();
  Control::OnDisable();
}

void InputField::ShowText() {
  if (m_textPart) m_textPart->SetText(m_text);
  if (m_placeholder) m_placeholder->Owner().SetActive(m_text.empty());
}

void InputField::ShowCaret() {
  if (!m_caretMark || !m_selectionMark || !m_textPart) return;
  const bool isFocused = IsFocused();
  // The caret shows for the first 0.55 of each second. Writing and moving restart the second,
  // which keeps it visible during work.
  const float blink = std::fmod(Time::UnscaledNow() - m_blinkStart, 1.0f);
  m_caretMark->Owner().SetActive(isFocused && blink < 0.55f);
  m_selectionMark->Owner().SetActive(isFocused && m_caret != m_anchor);
  UIRect& text = m_textPart->GetRect();
  const Rect caret = m_textPart->CaretPlace(m_caret);
  if (m_hasLines)
    ScrollLines(caret);
  else
    Scroll(isFocused ? caret.x : text.LocalRect().x);
  if (!isFocused) return;
  const Vec2 middle = text.LocalRect().Center();
  m_caretMark->SetAnchoredPosition(caret.Min() - middle);
  m_caretMark->SetSizeDelta({3, caret.height});
  const Rect other = m_textPart->CaretPlace(m_anchor);
  // A selection over several lines marks them whole.
  const bool isOneLine = other.y == caret.y;
  const float left = isOneLine ? std::min(caret.x, other.x) : text.LocalRect().x;
  const float width = isOneLine ? std::abs(caret.x - other.x) : text.LocalRect().width;
  m_selectionMark->SetAnchoredPosition(Vec2{left, std::min(caret.y, other.y)} - middle);
  m_selectionMark->SetSizeDelta({width, std::abs(caret.y - other.y) + caret.height});
}

void InputField::ScrollLines(const Rect& caret) {
  UIRect& text = m_textPart->GetRect();
  const Rect seen = text.LocalRect();
  // Upwards is positive here. In a text from -50 to 50, a caret from -70 to -50 allows 20 to 100,
  // so an unscrolled text moves up by 20. The lower bound of 0 keeps the first line from sinking
  // below its place.
  const float scrolled = std::max(0.0f, Clamp(m_scrolled, seen.y - caret.y, seen.Max().y - caret.Max().y));
  text.SetAnchoredPosition(text.AnchoredPosition() + Vec2{0, scrolled - std::exchange(m_scrolled, scrolled)});
}

void InputField::MoveByLine(float lines, bool selects) {
  if (!m_hasLines || !m_textPart) return;
  const Rect caret = m_textPart->CaretPlace(m_caret);
  // Aims from the middle of the caret, a whole height up for 1 or down for -1, and takes the
  // letter nearest to the same x.
  MoveCaret(m_textPart->LetterAt({caret.x, caret.Center().y + lines * caret.height}), selects);
}

// The text moves along, so that the caret is always seen.
void InputField::Scroll(float caret) {
  constexpr float kCaretWidth = 3;
  UIRect& text = m_textPart->GetRect();
  if (!text.ParentRect()) return;
  const Rect seen = text.ParentRect()->LocalRect();
  // Where the text would stand in the seen area if it were not scrolled. Here m_scrolled is 0 or
  // negative, as moving left lowers x.
  const float home = text.LocalPosition().x - m_scrolled - seen.x;
  const float room = seen.width - kCaretWidth;
  const float hidden = std::max(0.0f, home + text.LocalRect().x + m_textPart->PreferredSize().x - room);
  float scrolled = Clamp(m_scrolled, -home - caret, room - home - caret);
  // The first clamp brings the caret into view, the second forbids a gap at either end. With room
  // for 200 and a text of 260 starting at the left edge, a caret at the end gives -60. Once
  // deleting has shortened the text to 210, it comes back to -10.
  scrolled = Clamp(scrolled, -hidden, 0);
  if (scrolled == m_scrolled) return;
  text.SetAnchoredPosition(text.AnchoredPosition() + Vec2{scrolled - m_scrolled, 0});
  m_scrolled = scrolled;
}

// Text

void InputField::SetText(std::string text, bool notify) {
  // An equal text raises no event, so a listener may set the same text again without starting a
  // loop.
  if (text == m_text) return;
  m_text = std::move(text);
  const int length = LengthOf(m_text);
  m_caret = std::min(m_caret, length);
  m_anchor = std::min(m_anchor, length);
  ShowText();
  if (notify) m_changed(m_text);
}

void InputField::SetContent(FieldContent content) {
  // The text already in the field is not filtered by the new content; Accepts is asked in Write
  // alone.
  m_content = content;
  ShowText();
}

bool InputField::Accepts(char32_t letter) const {
  const bool isDigit = letter >= '0' && letter <= '9';
  switch (m_content) {
    case FieldContent::WholeNumbers:
      return isDigit || letter == '-';
    case FieldContent::Numbers:
      return isDigit || letter == '-' || letter == '.';
    default:
      return (letter >= ' ' && letter != 0x7F) || (m_hasLines && letter == '\n');
  }
}

std::string InputField::Selected() const {
  const int from = std::min(m_caret, m_anchor), to = std::max(m_caret, m_anchor);
  return ToUtf8(ToCodePoints(m_text).substr(static_cast<size_t>(from), static_cast<size_t>(to - from)));
}

void InputField::Write(const std::string& text) {
  std::u32string all = ToCodePoints(m_text), added = ToCodePoints(text);
  std::erase_if(added, [this](char32_t letter) { return !Accepts(letter); });
  const size_t from = static_cast<size_t>(std::min(m_caret, m_anchor));
  const size_t to = static_cast<size_t>(std::max(m_caret, m_anchor));
  // What stays counts against the limit, the selection does not. With a limit of 10 and 3 of 8
  // letters selected, 5 stay and 5 of the new ones fit. The inner minimum keeps the unsigned
  // difference from wrapping when the text is already too long.
  const size_t kept = all.size() - (to - from);
  if (m_longest > 0)
    added.resize(std::min(added.size(), static_cast<size_t>(m_longest) -
                                            std::min<size_t>(kept, static_cast<size_t>(m_longest))));
  all.replace(from, to - from, added);
  m_caret = m_anchor = static_cast<int>(from + added.size());
  m_blinkStart = Time::UnscaledNow();
  SetText(ToUtf8(all));
}

// Focus

void InputField::Focus() {
  if (IsFocused() || !IsWorking()) return;
  // Has to come before g_focused changes, since EndEdit does nothing for a field without the
  // focus, and its listeners would hear nothing.
  if (g_focused) g_focused->EndEdit();
  g_focused = this;
  const Rect place = GetRect().LocalRect();
  const Vec2 low = Canvas::LocalToScreen(GetRect(), place.Min());
  const Vec2 size = Canvas::LocalToScreen(GetRect(), place.Max()) - low;
  Device::ExpectText({low.x, low.y, size.x, size.y});
  m_textBefore = m_text;
  m_anchor = 0;
  m_caret = LengthOf(m_text);
  m_blinkStart = Time::UnscaledNow();
}

void InputField::EndEdit() {
  if (!IsFocused()) return;
  // Gives up the focus before the listeners are called, so one of them may focus another field,
  // and a second EndEdit does nothing.
  g_focused = nullptr;
  Device::ExpectKeys();
  if (IsAlive()) ShowCaret();
  m_editEnded(m_text);
}

int InputField::LetterUnder(const PointerEvent& event) const {
  Vec2 point;
  const bool isThere = m_textPart && Canvas::ScreenToLocal(m_textPart->GetRect(), event.position, point);
  // Without a place under the pointer the caret stays where it is.
  return isThere ? m_textPart->LetterAt(point) : m_caret;
}

// The first press takes the whole text, as whoever comes here mostly writes it anew.
void InputField::OnPointerPress(PointerEvent& event) {
  Control::OnPointerPress(event);
  if (IsFocused())
    MoveCaret(LetterUnder(event), false);
  else
    Focus();
}

void InputField::OnDrag(PointerEvent& event) {
  if (IsFocused()) MoveCaret(LetterUnder(event), true);
}

void InputField::MoveCaret(int letter, bool selects) {
  // The bounds are kept here, so callers may pass one letter too few or too many.
  m_caret = std::max(0, std::min(letter, LengthOf(m_text)));
  if (!selects) m_anchor = m_caret;
  m_blinkStart = Time::UnscaledNow();
}

// Keys

void InputField::OnFrame() {
  Control::OnFrame();
  if (!IsFocused()) return;
  // A press that did not land on this field ends the edit.
  if (!IsWorking() || (Input::WentDown(0) && !IsPressed())) return EndEdit();
  HearKeys();
  if (IsFocused()) ShowCaret();
}

void InputField::HearKeys() {
  if (Input::WentDown(Key::Escape)) {
    // Before EndEdit, so that its listeners get the old text.
    SetText(m_textBefore);
    return EndEdit();
  }
  if (Input::WentDown(Key::Return) || Input::WentDown(Key::KeypadEnter)) {
    if (m_hasLines) return Write("\n");
    EndEdit();
    return m_submitted(m_text);
  }
  if (Input::IsHeld(Key::LeftControl) || Input::IsHeld(Key::RightControl)) return HearShortcuts();
  if (!Input::TypedText().empty()) Write(Input::TypedText());
  const bool selects = Input::IsHeld(Key::LeftShift) || Input::IsHeld(Key::RightShift);
  if (Input::WasTyped(Key::Left)) MoveCaret(m_caret - 1, selects);
  if (Input::WasTyped(Key::Right)) MoveCaret(m_caret + 1, selects);
  if (Input::WasTyped(Key::Up)) MoveByLine(1, selects);
  if (Input::WasTyped(Key::Down)) MoveByLine(-1, selects);
  if (Input::WasTyped(Key::Home)) MoveCaret(0, selects);
  if (Input::WasTyped(Key::End)) MoveCaret(LengthOf(m_text), selects);
  const bool isBack = Input::WasTyped(Key::Backspace);
  if (!isBack && !Input::WasTyped(Key::Delete)) return;
  // Without a selection the neighbouring letter is selected first, and Write then removes it.
  // Backspace at the very start selects nothing and changes nothing.
  if (m_caret == m_anchor) MoveCaret(m_caret + (isBack ? -1 : 1), true);
  Write("");
}

void InputField::HearShortcuts() {
  if (Input::WasTyped(Key::A)) {
    m_anchor = 0;
    m_caret = LengthOf(m_text);
  }
  const bool cuts = Input::WasTyped(Key::X);
  // Without a selection the clipboard keeps what it has.
  if ((cuts || Input::WasTyped(Key::C)) && m_caret != m_anchor) {
    Device::SetClipboardText(Selected());
    if (cuts) Write("");
  }
  if (Input::WasTyped(Key::V)) Write(Device::ClipboardText());
}

}  // namespace engine
