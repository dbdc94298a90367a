/*
 * Lays out a string, answers questions about carets and sizes, and draws it letter by letter.
 * Setters that affect the layout go through Changed, which drops the cached sizes; Block later
 * measures and wraps for the rectangle as it then is. Drawing, CaretPlace and LetterAt all read
 * the one TextBlock that Block returns. PreferredSize wraps that same block at another width, so
 * it must not run while a reference from Block is in use. Draw goes from layers to lines to
 * letters, whose pictures come from GlyphAtlas.
 */
#include "engine/interface/Text.h"

#include "engine/assets/Assets.h"
#include "engine/interface/GlyphAtlas.h"
#include "engine/interface/Painter.h"
#include "engine/interface/TextBlock.h"
#include "engine/interface/Theme.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER_CLASS(Text);
REGISTER_ASSET(TextStyle)

Text::Text() : m_block(std::make_unique<TextBlock>()) { m_color = Theme::kInk; }
Text::~Text() = default;

// A size of -1 means unknown: the next Measure parses the text again, and Block starts once more
// from the full font size instead of the fitted one.
void Text::Changed() {
  m_measuredSize = m_fittedSize = -1;
  if (IsAlive()) GetRect().MarkLayout();
}

void Text::SetText(std::string text) {
  if (text == m_text) return;
  m_text = std::move(text);
  Changed();
}
void Text::SetFont(std::shared_ptr<Font> font) {
  if (font == m_font) return;
  m_font = std::move(font);
  Changed();
}
void Text::SetFontSize(float size) {
  if (size == m_fontSize) return;
  m_fontSize = size;
  Changed();
}
// Needs no Changed: alignment is only read in TopOf and LeftOf, after the lines are set. The style
// is the same case, since outline, shadow and colours leave the letters' advances alone.
void Text::SetAlignment(Alignment alignment) { m_alignment = alignment; }
void Text::SetStyle(std::shared_ptr<TextStyle> style) { m_style = std::move(style); }
void Text::SetSpacing(TextSpacing spacing) {
  m_spacing = spacing;
  Changed();
}
void Text::SetRich(bool rich) {
  m_isRich = rich;
  Changed();
}
void Text::SetWraps(bool wraps) {
  m_wraps = wraps;
  Changed();
}
void Text::SetSmallestSize(float size) {
  m_smallestSize = size;
  Changed();
}
// Also switches the gradient on. Colours don't move letters, so the measurements stay valid.
void Text::SetGradient(Color top, Color bottom) {
  m_hasGradient = true;
  m_gradientTop = top;
  m_gradientBottom = bottom;
}

// Measuring

void Text::Measure(float size) const {
  // Parsing and looking up glyphs is the costly part, so it is done once for each size. Whatever
  // else it depends on has to reset m_measuredSize through Changed.
  if (size == m_measuredSize) return;
  m_measuredSize = size;
  LetterStyle first;
  first.size = size;
  first.isBold = m_isBold;
  const Font& font = m_font ? *m_font : *Font::Default();
  m_block->Set(m_isRich ? RichText::Parse(m_text, first) : RichText::Plain(m_text, first), font, m_spacing,
               size);
}

// Shrinks the letters until the block fits, by 4% a step but at least 1: from 36 to 34.56, then
// about 33.18. The last step lands exactly on the smallest size, where the loop ends even if the
// text still sticks out.
const TextBlock& Text::Block() const {
  const Vec2 room = GetRect().Size();
  const auto fits = [&](float size) {
    Measure(size);
    // A width of 0 would mean no limit to Wrap, so an empty rectangle counts as 1 wide.
    m_block->Wrap(m_wraps ? std::max(room.x, 1.0f) : 0);
    return m_block->Size().x <= room.x + 0.1f && m_block->Size().y <= room.y + 0.1f;
  };
  // In an unchanged room the fitted size is taken as it is, with no further shrinking. The loop's
  // condition still calls fits once, which is needed: PreferredSize may have left the block at
  // another size or width.
  const bool isKnown = m_fittedSize > 0 && room.x == m_fittedRoom.x && room.y == m_fittedRoom.y;
  float size = isKnown ? m_fittedSize : m_fontSize;
  const float smallest = isKnown || m_smallestSize <= 0 ? size : std::min(m_smallestSize, size);
  while (!fits(size) && size > smallest) size = std::max(smallest, size - std::max(1.0f, size * 0.04f));
  m_fittedSize = size;
  m_fittedRoom = room;
  return *m_block;
}

// The count doesn't depend on the letters' size, so any earlier measurement will do.
int Text::CharacterCount() const {
  if (m_measuredSize < 0) Measure(m_fontSize);
  return static_cast<int>(m_block->Count());
}

// Works with the full font size, not the fitted one, and leaves the shared block wrapped at this
// width. The next call to Block sets it right again.
Vec2 Text::PreferredSize(float width) const {
  Measure(m_fontSize);
  m_block->Wrap(width);
  return m_block->Size();
}

// The height depends on the rectangle's width at the time of the call, so the width has to be
// settled first. Rounding up keeps a line from breaking for want of a fraction.
LayoutWish Text::Wish(int axis) {
  if (axis == 0) return {0, std::ceil(PreferredSize().x)};
  return {0, std::ceil(PreferredSize(m_wraps ? std::max(GetRect().Size().x, 1.0f) : 0).y)};
}

// The rectangle's y runs upwards, the block's downwards. In a rectangle from 0 to 100, a block 40
// high with a share of 0.5 has its top at 100 - 60 * 0.5 = 70.
float Text::TopOf(const TextBlock& block) const {
  const Rect rect = GetRect().LocalRect();
  return rect.y + rect.height - (rect.height - block.Size().y) * ShareFromTop(m_alignment);
}

// The indent is taken off the free width first, so centred lines are centred in what remains
// beside it.
float Text::LeftOf(const TextBlock& block, size_t line) const {
  const Rect rect = GetRect().LocalRect();
  const TextBlock::Line& its = block.Lines()[line];
  return rect.x + its.indent + (rect.width - its.indent - its.width) * ShareFromLeft(m_alignment);
}

// Numbers below 0 count as 0, and those past the end put the caret behind the last letter. Wrap
// makes at least one line, even for empty text, so there is a line to stand on. After a final line
// break that is the empty line below it.
Rect Text::CaretPlace(int letter) const {
  const TextBlock& block = Block();
  const size_t wanted = static_cast<size_t>(std::max(0, letter));
  size_t number = 0;
  while (number + 1 < block.Lines().size() && wanted >= block.Lines()[number].end) ++number;
  const TextBlock::Line& line = block.Lines()[number];
  float x = 0;
  if (wanted < line.end)
    x = block.XOf(wanted);
  else if (line.end > line.first)
    x = block.XOf(line.end - 1) + block.AdvanceOf(line.end - 1);
  return {LeftOf(block, number) + x, TopOf(block) - line.top - line.height, 0, line.height};
}

// Points above or below the text fall to the first or last line. Past the middle of a letter the
// next one is meant: with a letter at 10 that is 8 wide, 13 gives the letter itself and 15 the one
// after. The search stops at a line break, so the caret stays on the line that was hit.
int Text::LetterAt(Vec2 point) const {
  const TextBlock& block = Block();
  const float down = TopOf(block) - point.y;
  size_t number = 0;
  while (number + 1 < block.Lines().size() && down > block.Lines()[number + 1].top) ++number;
  const TextBlock::Line& line = block.Lines()[number];
  const float x = point.x - LeftOf(block, number);
  size_t letter = line.first;
  while (letter < line.end && block.CodeOf(letter) != '\n' &&
         x > block.XOf(letter) + block.AdvanceOf(letter) / 2)
    ++letter;
  return static_cast<int>(letter);
}

// Drawing

// The letters once more, beneath themselves: as a shadow or with a wider edge.
struct Text::Layer {
  float outline = 0;             // share of the letters' size
  Vec2 shift;                    // the same
  const Color* color = nullptr;  // none for the letters' own
};

// Later layers cover earlier ones, hence shadow, outline, letters. The shadow gets the outline's
// width too, so that it matches the outlined shape.
void Text::Draw(Painter& painter) {
  if (m_text.empty()) return;
  const TextBlock& block = Block();
  if (m_style && m_style->shadow.LengthSquared() > 0)
    DrawLayer(painter, block, {m_style->outline, m_style->shadow, &m_style->shadowColor});
  if (m_style && m_style->outline > 0)
    DrawLayer(painter, block, {m_style->outline, {}, &m_style->outlineColor});
  DrawLayer(painter, block, {});
}

void Text::DrawLayer(Painter& painter, const TextBlock& block, const Layer& layer) const {
  for (size_t line = 0; line < block.Lines().size(); ++line) DrawLine(painter, block, line, layer);
}

namespace {

// Kept between draws and let go when the world is reset, so the next sprite letter loads the atlas
// anew.
std::shared_ptr<SpriteAtlas> g_textSprites;
AT_START(World::OnReset([] { g_textSprites = nullptr; }));

const std::shared_ptr<SpriteAtlas>& TextSprites() {
  if (!g_textSprites) g_textSprites = Assets::Load<SpriteAtlas>("TextSprites");
  return g_textSprites;
}

void DrawSprite(Painter& painter, const LetterStyle& style, float x, float baseline, Color color) {
  const auto& atlas = TextSprites();
  const auto sprite = atlas ? atlas->At(static_cast<size_t>(style.sprite)) : nullptr;
  if (!sprite) return;
  // Asks for as many pixels as will be shown: at 2 pixels per unit, a sprite 64 high in letters of
  // size 32 needs 1 pixel per unit of its own.
  const Sprite::Piece piece = sprite->Pixels(painter.PixelsPerUnit() * style.size / sprite->Size().y);
  painter.Quad(piece.texture, {x + style.size * 0.05f, baseline - style.size * 0.15f, style.size, style.size},
               piece.uv, color);
}

// Where a glyph's pixels go. Small letters start at quarters of a pixel, so that they keep their distances.
Rect PlaceGlyph(const Painter& painter, const FontGlyph& glyph, GlyphLook look, Vec2 pen,
                const GlyphAtlas::Glyph*& drawn) {
  // Off the pixel grid rounding has no use: the glyph stays exactly at the pen, and its pixel
  // measures are turned back into units.
  if (!painter.IsOnPixels()) {
    drawn = &GlyphAtlas::Get(*glyph.face, glyph.number, look);
    const float unit = 1 / painter.PixelsPerUnit();
    return {pen.x + static_cast<float>(drawn->left) * unit,
            pen.y + static_cast<float>(drawn->top - drawn->height) * unit,
            static_cast<float>(drawn->width) * unit, static_cast<float>(drawn->height) * unit};
  }
  Vec2 pixel = painter.ToPixels(pen);
  // A pen at pixel 10.3 is rounded to 10.25. The glyph is then drawn with a shift of 0.25 and its
  // picture placed from the whole pixel 10, so it isn't smoothed a second time. From 32 pixels up
  // whole steps are enough, which saves the atlas up to three more pictures of each glyph.
  const float steps = look.pixels < 32 ? 4 : 1;
  const float x = std::round(pixel.x * steps) / steps;
  look.shift = x - std::floor(x);
  drawn = &GlyphAtlas::Get(*glyph.face, glyph.number, look);
  pixel = {std::floor(x) + static_cast<float>(drawn->left),
           std::round(pixel.y) + static_cast<float>(drawn->top - drawn->height)};
  const Vec2 low = painter.FromPixels(pixel);
  const Vec2 high =
      painter.FromPixels(pixel + Vec2{static_cast<float>(drawn->width), static_cast<float>(drawn->height)});
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace

void Text::DrawLine(Painter& painter, const TextBlock& block, size_t number, const Layer& layer) const {
  const TextBlock::Line& line = block.Lines()[number];
  const float left = LeftOf(block, number), top = TopOf(block);
  const Color tint = painter.Tint();
  const bool isShaded = !layer.color && (m_hasGradient || m_style);
  // A colour at a height, from the top of the capitals to the baseline.
  const auto shade = [&](Color color, float y) {
    // Gives 0 at the top of the capitals and 1 at the baseline. It goes by the line's largest
    // size, so small letters in a mixed line show only their part of the run.
    const float down = 1 - (y - (top - line.baseline)) / (line.size * 0.75f);
    if (m_hasGradient) color = color * Lerp(m_gradientTop, m_gradientBottom, down);
    return m_style ? color * Lerp(m_style->topColor, m_style->bottomColor, down) : color;
  };
  for (size_t i = line.first; i < line.end; ++i) {
    const LetterStyle& style = block.StyleOf(i);
    const Vec2 pen{left + block.XOf(i) + layer.shift.x * style.size,
                   top - line.baseline + layer.shift.y * style.size};
    // A tag's colour replaces the text's, but not its opacity, so fading the text fades coloured
    // letters along with the rest.
    Color color = style.hasColor ? style.color * Color{1, 1, 1, m_color.a} : m_color;
    // Shadow and outline take over the letter's opacity and so fade with it.
    if (layer.color) color = *layer.color * Color{1, 1, 1, color.a};
    color = color * tint;
    // Drawn before the letter and over its whole advance, blanks included, so that the strokes
    // join into one line.
    if (style.isStruck)
      painter.Quad(nullptr, {pen.x, pen.y + 0.26f * style.size, block.AdvanceOf(i), style.size * 0.06f}, {},
                   color);
    // Sprites keep their own colours and take only opacity and tint from the text. They are drawn
    // with the letters' own layer alone, so they get neither shadow nor outline.
    if (block.CodeOf(i) == kSpriteLetter) {
      if (!layer.color) DrawSprite(painter, style, pen.x, pen.y, Color{1, 1, 1, m_color.a} * tint);
      continue;
    }
    const FontGlyph& glyph = block.GlyphOf(i);
    // Line breaks have a place in the block but no face to draw with.
    if (!glyph.face) continue;
    const float pixels = style.size * painter.PixelsPerUnit();
    const GlyphLook look{pixels * block.FontScale(), pixels * layer.outline, 0, glyph.thickens,
                         style.isItalic};
    const GlyphAtlas::Glyph* drawn = nullptr;
    const Rect place = PlaceGlyph(painter, glyph, look, pen, drawn);
    const auto& [texture, uv] = drawn->piece;
    if (!texture) continue;
    // The colours are those of the lower and the upper edge, in this order, as y runs upwards.
    if (isShaded)
      painter.Quad(texture, place, uv, shade(color, place.y), shade(color, place.y + place.height));
    else
      painter.Quad(texture, place, uv, color);
  }
}

}  // namespace engine
