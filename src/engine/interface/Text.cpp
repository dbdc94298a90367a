#include "engine/interface/Text.h"

#include "engine/base/Text.h"
#include "engine/interface/TextBlock.h"
#include "engine/interface/Theme.h"

namespace engine {

REGISTER_CLASS(Text);

Text::Text() { m_color = Theme::kInk; }
Text::~Text() = default;

void Text::Changed() {
  if (IsAlive()) GetRect().MarkLayout();
}

void Text::SetText(std::string text) {
  if (text == m_text) return;
  m_text = std::move(text);
  Changed();
}
void Text::SetFont(std::shared_ptr<Font> font) {
  m_font = std::move(font);
  Changed();
}
void Text::SetFontSize(float size) {
  m_fontSize = size;
  Changed();
}
void Text::SetStyle(std::shared_ptr<TextStyle> style) { m_style = std::move(style); }
void Text::SetAlignment(Alignment alignment) { m_alignment = alignment; }
void Text::SetSpacing(TextSpacing spacing) {
  m_spacing = spacing;
  Changed();
}
void Text::SetBold(bool bold) {
  m_isBold = bold;
  Changed();
}
void Text::SetWraps(bool wraps) {
  m_wraps = wraps;
  Changed();
}
void Text::SetSmallestSize(float size) { m_smallestSize = size; }
void Text::SetGradient(Color top, Color bottom) {
  m_hasGradient = true;
  m_gradientTop = top;
  m_gradientBottom = bottom;
}

int Text::CharacterCount() const { return static_cast<int>(ToCodePoints(m_text).size()); }

Vec2 Text::PreferredSize(float width) const {
  const float all = static_cast<float>(CharacterCount()) * m_fontSize * 0.55f, line = m_fontSize * 1.25f;
  if (width <= 0 || all <= width) return {all, line};
  return {width, std::ceil(all / width) * line};
}

LayoutWish Text::Wish(int axis) {
  const float width = GetRect().Size().x;
  return {0, axis == 0 ? PreferredSize().x : PreferredSize(m_wraps ? width : 0).y, -1};
}

void Text::Draw(Painter&) {}

}  // namespace engine
