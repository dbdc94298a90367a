/*
 * Measures letters and breaks them into lines. Set gives each letter a place with its glyph, its
 * advance and whether a line may break before it; Wrap walks these places, sets their x and has
 * AddLine close each line and enlarge the total size. Set has to come first, after which Wrap can
 * be repeated at other widths without measuring again. The places point to the font's glyphs, so
 * these must stay where they are while the block is used.
 */
#include "engine/interface/TextBlock.h"

namespace engine {

namespace {

// With these, capitals stand in the middle of their line in all fonts.
constexpr float kLineHeight = 1.25f, kBaseline = 0.975f;
// At a font scale of 1 this leaves 5% of the size free on both sides of a sprite as wide as the
// letters are high.
constexpr float kSpriteWidth = 1.1f;

// Languages without blanks: a line may end between any two letters.
bool IsWide(char32_t code) {
  return (code >= 0x2E80 && code <= 0xD7FF) || (code >= 0xF900 && code <= 0xFAFF) ||
         (code >= 0xFF00 && code <= 0xFFEF) || (code >= 0x20000 && code <= 0x3FFFF);
}
bool IsBlank(char32_t code) { return code == ' ' || code == '\t' || code == 0x3000 || code == '\n'; }

constexpr std::u32string_view kNeverFirst =
    U"!),.:;?]}%'\"、。，．：；！？）】》〉」』〕”’…‥ー々・ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ％～·";
constexpr std::u32string_view kNeverLast = U"([{（【《〈「『〔“‘￥＄$";
bool Holds(std::u32string_view set, char32_t code) { return set.find(code) != std::u32string_view::npos; }

}  // namespace

void TextBlock::Set(RichText text, const Font& font, const TextSpacing& spacing, float size) {
  m_text = std::move(text);
  m_spacing = spacing;
  m_usualSize = size;
  m_fontScale = font.scale;
  // Without this, Wrap at the same width as before would return early and keep the old text's
  // lines.
  m_wrappedAt = -1;
  // Static because places keep pointers to them beyond this call.
  static const FontGlyph kSprite{nullptr, 0, kSpriteWidth, false}, kNothing;
  m_places.clear();
  m_places.reserve(m_text.letters.size());
  for (size_t i = 0; i < m_text.letters.size(); ++i) {
    const char32_t code = m_text.letters[i].code;
    const LetterStyle& style = StyleOf(i);
    const FontGlyph& glyph = code == '\n' || code == '\r' ? kNothing
                             : code == kSpriteLetter      ? kSprite
                                                     : font.GlyphOf(code == '\t' ? ' ' : code, style.isBold);
    float between = spacing.character;
    if (IsBlank(code)) between += spacing.word;
    // Spacing is in hundredths: an advance of 0.5 at size 40 with spacing 5 gives 20 + 2 = 22.
    // Glyphs with no advance get no spacing either, so line breaks take no room.
    const float advance =
        glyph.advance > 0 ? glyph.advance * style.size * font.scale + between * style.size / 100 : 0;
    m_places.push_back({&glyph, advance, 0, MayBreakBetween(i)});
  }
}

// Blanks never begin a line; they stay at the end of the one before. "well-known" may break after
// the hyphen, but " -5" and "--" may not. Where a wide letter is involved a break is allowed,
// unless a sign would be cut off from what it belongs to.
bool TextBlock::MayBreakBetween(size_t letter) const {
  if (letter == 0) return false;
  const char32_t before = CodeOf(letter - 1), code = CodeOf(letter);
  if (IsBlank(code)) return false;
  if (IsBlank(before)) return true;
  const bool isAfterSign = letter < 2 || IsBlank(CodeOf(letter - 2));  // a minus stays with its number
  if (code < 0x2000 && before < 0x2000) return before == '-' && code != '-' && !isAfterSign;
  if (!IsWide(code) && !IsWide(before)) return false;
  return !Holds(kNeverFirst, code) && !Holds(kNeverLast, before);
}

void TextBlock::Wrap(float width) {
  if (width == m_wrappedAt) return;
  m_wrappedAt = width;
  m_lines.clear();
  m_size = {};
  const float limit = width > 0 ? width + 0.05f : 1e9f;  // sums of the same numbers may differ a little
  const size_t count = m_places.size();
  size_t first = 0, chance = 0;  // where the line begins, and where it could end
  float x = 0, xAtChance = 0;
  for (size_t i = 0; i < count; ++i) {
    Place& place = m_places[i];
    const char32_t code = m_text.letters[i].code;
    // The line break belongs to the line it ends, and the next one starts afresh behind it.
    if (code == '\n') {
      place.x = x;
      AddLine(first, i + 1);
      first = chance = i + 1;
      x = xAtChance = 0;
      continue;
    }
    if (place.mayBreakBefore && i > first) {
      chance = i;
      xAtChance = x;
    }
    const float room = limit - StyleOf(first).indent;
    // With letters 30 wide and a limit of 130, "ab cd" overflows at d, where x is 120. The line
    // ends before c, whose x goes from 90 to 0, and d lands at 30. Blanks may hang over the edge.
    // A letter wider than the line stays alone on it, as i > first keeps the loop from running on
    // without end.
    while (x + place.advance > room && i > first && !IsBlank(code)) {
      if (chance == first) {  // a word longer than the line
        chance = i;
        xAtChance = x;
      }
      AddLine(first, chance);
      first = chance;
      x -= xAtChance;
      for (size_t moved = first; moved < i; ++moved) m_places[moved].x -= xAtChance;
      xAtChance = 0;
    }
    place.x = x;
    x += place.advance;
  }
  // Empty text and text ending in a line break get an empty last line, so that a caret has a place
  // there.
  if (first < count || count == 0 || CodeOf(count - 1) == '\n') AddLine(first, count);
}

// Lines must be added from top to bottom, with the x of their letters already set: each starts at
// the height reached so far. At size 40 without extra spacing a line is 50 high, with its baseline
// 39 below its top.
void TextBlock::AddLine(size_t first, size_t end) {
  Line line{first, end};
  size_t last = end;
  while (last > first && IsBlank(CodeOf(last - 1))) --last;
  if (last > first) line.width = m_places[last - 1].x + m_places[last - 1].advance;
  uint32_t style = ~0u;
  for (size_t i = first; i < end; ++i) {
    if (m_text.letters[i].style == style) continue;
    style = m_text.letters[i].style;
    line.size = std::max(line.size, m_text.styles[style].size);
  }
  if (first < end)
    line.indent = StyleOf(first).indent;
  else
    line.size = m_usualSize;
  line.top = m_size.y;
  line.height = line.size * (kLineHeight + m_spacing.line / 100);
  line.baseline = line.top + line.size * kBaseline;
  m_size.x = std::max(m_size.x, line.width + line.indent);
  m_size.y += line.height;
  // Only real line breaks end a paragraph, not wrapped lines. The gap isn't part of the line's
  // height, so carets don't grow with it.
  if (end > first && CodeOf(end - 1) == '\n') m_size.y += line.size * m_spacing.paragraph / 100;
  m_lines.push_back(line);
}

}  // namespace engine
