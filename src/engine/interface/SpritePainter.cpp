/*
 * Paints a sprite's look into a bitmap, pixel by pixel. The signed distance from a pixel's centre
 * to the shape tells how much of the pixel is covered, and shadow, lip, outline and face are laid
 * over each other in this order. The symbol follows on top, as letters or as the portrait of a
 * template. PaintSurroundings reuses the same painting and turns its alpha around, while StandIn
 * makes up a look from nothing but a name.
 */
#include "engine/interface/SpritePainter.h"

#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Text.h"
#include "engine/interface/Font.h"
#include "engine/interface/Typeface.h"
#include "engine/picture/Portrait.h"

namespace engine {

namespace {

// Shapes are polygons in a square from -1 to 1, y upwards; corners are rounded afterwards.
std::vector<Vec2> Around(int points, float (*radius)(float share)) {
  std::vector<Vec2> outline;
  for (int i = 0; i < points; ++i) {
    // Begins at the top and runs clockwise: a share of 0 points to (0, 1), a quarter to (1, 0).
    const float share = static_cast<float>(i) / static_cast<float>(points), turn = share * 2 * kPi;
    outline.push_back(Vec2{std::sin(turn), std::cos(turn)} * radius(share));
  }
  return outline;
}

std::vector<Vec2> Heart() {
  std::vector<Vec2> outline;
  for (int i = 0; i < 48; ++i) {
    const float t = static_cast<float>(i) / 48 * 2 * kPi, s = std::sin(t);
    // The 2.5 moves the curve to the middle of the square: its height then runs from about -0.97
    // to 0.96.
    outline.push_back(
        {s * s * s,
         (13 * std::cos(t) - 5 * std::cos(2 * t) - 2 * std::cos(3 * t) - std::cos(4 * t) + 2.5f) / 15});
  }
  return outline;
}

std::vector<Vec2> Drop() {
  std::vector<Vec2> outline;
  for (int i = 0; i < 40; ++i) {
    const float t = static_cast<float>(i) / 40 * 2 * kPi;
    // The power of the half turn's sine pulls the sides together near t = 0, which makes the tip
    // at the top; the bottom stays round.
    outline.push_back({std::sin(t) * std::pow(std::sin(t / 2), 1.5f) * 0.92f, std::cos(t)});
  }
  return outline;
}

// Tile, Pill, Circle and None get an empty outline, by which Distance knows that it has to use a
// formula instead. The outlines are built once and live on, so the reference stays good.
const std::vector<Vec2>& OutlineOf(SpriteShape shape) {
  static const std::vector<Vec2> none, heart = Heart(), drop = Drop();
  static const std::vector<Vec2> triangle{{0, 1}, {1, -0.85f}, {-1, -0.85f}};
  static const std::vector<Vec2> shield{{0, 1},  {0.9f, 0.72f},   {0.86f, -0.1f},  {0.5f, -0.65f},
                                        {0, -1}, {-0.5f, -0.65f}, {-0.86f, -0.1f}, {-0.9f, 0.72f}};
  static const std::vector<Vec2> arrow{{0.05f, 0.95f}, {1, 0},      {0.05f, -0.95f}, {0.05f, -0.42f},
                                       {-1, -0.42f},   {-1, 0.42f}, {0.05f, 0.42f}};
  static const auto hexagon = Around(6, [](float) { return 1.0f; });
  // Even points reach out to 1, odd ones to 0.52. Rounding is needed because a share times 10 may
  // fall just short of a whole number.
  static const auto star =
      Around(10, [](float share) { return std::lround(share * 10) % 2 == 0 ? 1.0f : 0.52f; });
  // Twelve waves with 8 points each, the radius going between 0.88 and 1.
  static const auto badge =
      Around(96, [](float share) { return 0.94f + 0.06f * std::cos(share * 12 * 2 * kPi); });
  switch (shape) {
    case SpriteShape::Hexagon:
      return hexagon;
    case SpriteShape::Triangle:
      return triangle;
    case SpriteShape::Star:
      return star;
    case SpriteShape::Badge:
      return badge;
    case SpriteShape::Shield:
      return shield;
    case SpriteShape::Heart:
      return heart;
    case SpriteShape::Drop:
      return drop;
    case SpriteShape::Arrow:
      return arrow;
    default:
      return none;
  }
}

// How far a point lies outside of a shape; below 0 inside.
class Distance {
 public:
  Distance(SpriteShape shape, Vec2 half, float radius) : m_shape(shape), m_half(half) {
    const float least = std::min(half.x, half.y);
    m_radius = std::min(radius, least);
    if (shape == SpriteShape::Pill) m_radius = least;
    const auto& outline = OutlineOf(shape);
    if (outline.empty()) return;
    // The outline is drawn in by the radius, and the call operator takes the radius off the
    // distance again, which rounds the corners and keeps the size. With a half size of 64 and a
    // radius of 20, a star is limited to 0.22 * 64 = 14.08, so its points are scaled by 49.92.
    // Outlines of more than 12 points are curves already and get next to no rounding.
    m_radius = std::min(m_radius, least * (outline.size() > 12           ? 0.02f
                                           : shape == SpriteShape::Arrow ? 0.1f
                                                                         : 0.22f));
    for (const Vec2 point : outline) m_outline.push_back(point * (half - Vec2{m_radius, m_radius}));
  }

  float operator()(Vec2 p) const {
    if (!m_outline.empty()) return ToPolygon(p) - m_radius;
    if (m_shape == SpriteShape::Circle)
      return (Vec2{p.x / m_half.x, p.y / m_half.y}.Length() - 1) * std::min(m_half.x, m_half.y);
    // A box with round corners. For half sizes of 64 and a radius of 20, the point (74, 0) gives
    // out = (30, -44) and a distance of 30 + 0 - 20 = 10; the centre gives 0 - 44 - 20 = -64.
    const Vec2 out{std::abs(p.x) - m_half.x + m_radius, std::abs(p.y) - m_half.y + m_radius};
    return Vec2{std::max(out.x, 0.0f), std::max(out.y, 0.0f)}.Length() +
           std::min(std::max(out.x, out.y), 0.0f) - m_radius;
  }

 private:
  // Takes the nearest of all edges, and finds the sign by counting how many edges a ray to the
  // right crosses: an odd number means inside. The outline must not be empty.
  float ToPolygon(Vec2 p) const {
    float nearest = 1e30f;
    bool isInside = false;
    Vec2 a = m_outline.back();
    for (const Vec2 b : m_outline) {
      const Vec2 edge = b - a, way = p - a;
      const float share = Clamp01(Dot(way, edge) / std::max(edge.LengthSquared(), 1e-12f));
      nearest = std::min(nearest, (way - edge * share).LengthSquared());
      // The first test also keeps level edges out, so the division by b.y - a.y never meets 0.
      if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x)
        isInside = !isInside;
      a = b;
    }
    return isInside ? -std::sqrt(nearest) : std::sqrt(nearest);
  }

  SpriteShape m_shape;
  Vec2 m_half;
  float m_radius;
  std::vector<Vec2> m_outline;
};

// The distance of one point after another. Where the last one tells that the next is out of reach, it is only
// estimated, which saves most of the work.
class DistanceOnTheWay {
 public:
  float operator()(const Distance& shape, Vec2 point, float reach) {
    // A distance can't change by more than the way walked. If it was 40 and the point has moved by
    // 3, at least 37 are left, and with a reach of 5 the exact number doesn't matter. The place
    // and the distance are stored only when really measured, so estimates don't pile up errors.
    const float least = std::abs(m_last) - (point - m_place).Length();
    if (least > reach) return std::copysign(least, m_last);
    m_place = point;
    return m_last = shape(point);
  }

 private:
  Vec2 m_place;
  float m_last = 0;
};

// Colours aren't multiplied by their alpha, so the mix is divided by the alpha of both together;
// where that is 0 the pixel stays as it was. The cover is limited here, which lets callers pass
// 0.5 minus a distance as it comes: 0.2 outside the edge covers 0.3 of the pixel, 0.7 inside
// covers all of it.
void LayOver(Color& below, Color color, float cover) {
  const float alpha = color.a * Clamp01(cover), all = alpha + below.a * (1 - alpha);
  if (all <= 0) return;
  const auto mix = [&](float low, float high) { return (high * alpha + low * below.a * (1 - alpha)) / all; };
  below = {mix(below.r, color.r), mix(below.g, color.g), mix(below.b, color.b), all};
}

// Leans towards plum, which suits all warm colours.
Color Darker(Color color, float factor) {
  return {color.r * (factor + 0.05f), color.g * (factor - 0.05f), color.b * factor, color.a};
}

class Painting {
 public:
  // The initializer of m_shape calls FaceHalf, which reads m_look, m_scale and m_half, so these
  // have to be declared before it. The look is only referred to and must outlive the painting.
  Painting(const SpriteLook& look, float margin, float scale)
      : m_look(look),
        m_scale(scale),
        m_half(look.size / 2 * scale),
        m_shape(look.shape, FaceHalf(), look.radius * scale) {
    // A size of 128 with a margin of 17 at a scale of 1.5 makes (128 + 34) * 1.5 = 243 pixels.
    const Vec2 all = (look.size + Vec2{margin, margin} * 2) * scale;
    m_width = std::max(1, static_cast<int>(std::ceil(all.x)));
    m_height = std::max(1, static_cast<int>(std::ceil(all.y)));
    m_pixels.resize(static_cast<size_t>(m_width) * static_cast<size_t>(m_height), Color{1, 1, 1, 0});
  }

  Bitmap Paint() {
    if (m_look.shape != SpriteShape::None) {
      // Going along the rows keeps neighbouring points one pixel apart, which is what lets
      // DistanceOnTheWay skip so many of them.
      for (int y = 0; y < m_height; ++y)
        for (int x = 0; x < m_width; ++x) PaintShape(x, y);
    }
    // A symbol may be the address of a template, in place of letters.
    if (Assets::Exists(m_look.symbol))
      PaintModel();
    else
      PaintSymbol();
    Bitmap image(m_width, m_height);
    for (size_t i = 0; i < m_pixels.size(); ++i) image.Set(i, m_pixels[i]);
    return image;
  }

 private:
  // Without the lip, which lies below.
  Vec2 FaceHalf() const { return {m_half.x, m_half.y - m_look.lip * m_scale / 2}; }

  void PaintShape(int x, int y) {
    Color& pixel = m_pixels[static_cast<size_t>(y) * static_cast<size_t>(m_width) + static_cast<size_t>(x)];
    // From the middle of the bitmap to the pixel's centre, with y upwards although rows count
    // downwards.
    const Vec2 place{static_cast<float>(x) + 0.5f - static_cast<float>(m_width) / 2,
                     static_cast<float>(m_height) / 2 - static_cast<float>(y) - 0.5f};
    const float lip = m_look.lip * m_scale, shadow = m_look.shadow * m_scale;
    // The face stands half a lip above the middle, leaving room for the lip at the bottom.
    const Vec2 onFace{place.x, place.y - lip / 2};
    if (shadow > 0) {
      const Vec2 onShadow{onFace.x, place.y + lip / 2 + shadow * 0.3f};
      // On the shadow's own edge dark is 0.5, and it reaches 0 at 1.4 times the shadow's length
      // outside, where the smooth step lets it end without a visible rim.
      const float out = m_toShadow(m_shape, onShadow, shadow * 1.4f) / (shadow * 1.4f);
      const float dark = Clamp01(0.5f - out * 0.5f);
      LayOver(pixel, {0.2f, 0.12f, 0.25f, 0.34f}, dark * dark * (3 - 2 * dark));
    }
    // Beyond this reach the covers of face, line and inside are all fully 0 or 1, so an estimated
    // distance paints the same as an exact one.
    const float edge = 0.5f + m_look.line * m_scale, face = m_toFace(m_shape, onFace, edge);
    const float down = Clamp01(0.5f - onFace.y / (2 * FaceHalf().y));
    const Color low = m_look.lowColor.a > 0 ? m_look.lowColor : m_look.color;
    if (lip > 0) {
      // The lip is the face's shape moved down by the whole lip and by half of it, joined with the
      // face itself by taking the least distance. Including the face puts the lip's colour under
      // its soft edge, where a gap would show otherwise.
      const float thick = std::min(m_toLip(m_shape, {onFace.x, onFace.y + lip}, edge),
                                   m_toMiddle(m_shape, {onFace.x, onFace.y + lip / 2}, edge));
      LayOver(pixel, Darker(low, 0.74f), 0.5f - std::min(thick, face));
    }
    if (m_look.line <= 0) return LayOver(pixel, Lerp(m_look.color, low, down), 0.5f - face);
    const float inner = face + m_look.line * m_scale;
    // Without a colour it is a frame.
    if (m_look.color.a <= 0) return LayOver(pixel, m_look.lineColor, std::min(0.5f - face, 0.5f + inner));
    LayOver(pixel, m_look.lineColor, 0.5f - face);
    // The line's colour has just been laid over the whole shape, so the face has to be opaque to
    // hide it.
    LayOver(pixel, Lerp(m_look.color, low, down).WithAlpha(1), 0.5f - inner);
  }

  void PaintModel() {
    const auto model = Assets::Load<ObjectTemplate>(m_look.symbol);
    if (!model) return;
    const Bitmap portrait =
        PaintPortrait(model->Root(), RoundToInt(m_look.symbolSize * m_look.size.y * m_scale));
    // Centred on the face, not on the bitmap, hence the lip in fromY. Both may be below 0 when the
    // portrait is larger than the bitmap; the loops then cut off what hangs over.
    const int fromX = (m_width - portrait.width) / 2;
    const int fromY = (m_height - portrait.height - RoundToInt(m_look.lip * m_scale)) / 2;
    for (int y = std::max(0, fromY); y < std::min(m_height, fromY + portrait.height); ++y)
      for (int x = std::max(0, fromX); x < std::min(m_width, fromX + portrait.width); ++x) {
        const uint8_t* own =
            &portrait.pixels[static_cast<size_t>((y - fromY) * portrait.width + x - fromX) * 4];
        const auto share = [own](int part) { return static_cast<float>(own[part]) / 255; };
        LayOver(m_pixels[static_cast<size_t>(y * m_width + x)],
                Color{share(0), share(1), share(2), 1} * m_look.symbolColor, share(3));
      }
  }

  // Works in two rounds: the first draws the letters along a line and measures the box of their
  // pixels, the second moves that box to the middle of the face and lays the letters over.
  void PaintSymbol() {
    if (m_look.symbol.empty()) return;
    const Font& font = *Font::Default();
    const std::u32string letters = ToCodePoints(m_look.symbol);
    struct Drawn {
      GlyphPixels pixels;
      float x;
    };
    std::vector<Drawn> drawn;
    const float size = m_look.symbolSize * m_look.size.y * m_scale;
    float x = 0, top = -1e9f, bottom = 1e9f, left = 1e9f, right = -1e9f;
    for (const char32_t letter : letters) {
      const FontGlyph& glyph = font.GlyphOf(letter, true);
      if (!glyph.face) continue;
      // This reference is good only until the next letter is added, as the vector may then move
      // its elements.
      const GlyphPixels& pixels =
          drawn
              .emplace_back(Drawn{
                  glyph.face->Draw(glyph.number, {size, 0, 0, glyph.thickens && letter < 0x2000, false}), x})
              .pixels;
      const float from = std::round(x) + static_cast<float>(pixels.left),
                  high = static_cast<float>(pixels.top);
      left = std::min(left, from);
      right = std::max(right, from + static_cast<float>(pixels.width));
      top = std::max(top, high);
      bottom = std::min(bottom, high - static_cast<float>(pixels.height));
      x += glyph.advance * size;
    }
    // Without a drawn letter the box still has its huge starting values and must not be used.
    if (drawn.empty()) return;
    // What can be seen of the letters stands in the middle.
    const float startX = static_cast<float>(m_width) / 2 - (left + right) / 2;
    // Rows count downwards, heights upwards from the baseline. In a bitmap 100 high without a lip,
    // letters from 0 to 40 put the baseline at row 70, and so fill the rows from 30 to 70.
    const float startY = static_cast<float>(m_height) / 2 - m_look.lip * m_scale / 2 + (top + bottom) / 2;
    for (const Drawn& glyph : drawn) {
      // Rounded just as in the measuring round, so the letters keep the places that the box was
      // made from.
      const int fromX = static_cast<int>(std::lround(startX + std::round(glyph.x))) + glyph.pixels.left;
      const int fromY = static_cast<int>(std::lround(startY)) - glyph.pixels.top;
      for (int row = 0; row < glyph.pixels.height; ++row)
        for (int column = 0; column < glyph.pixels.width; ++column) {
          const int px = fromX + column, py = fromY + row;
          if (px < 0 || py < 0 || px >= m_width || py >= m_height) continue;
          const uint8_t cover = glyph.pixels.cover[static_cast<size_t>(row * glyph.pixels.width + column)];
          LayOver(m_pixels[static_cast<size_t>(py * m_width + px)], m_look.symbolColor,
                  static_cast<float>(cover) / 255);
        }
    }
  }

  const SpriteLook& m_look;
  float m_scale;
  Vec2 m_half;  // in pixels
  Distance m_shape;
  DistanceOnTheWay m_toFace, m_toShadow, m_toLip, m_toMiddle;
  int m_width, m_height;
  std::vector<Color> m_pixels;
};

// A word begins after a sign that is neither letter nor digit, where digits and letters meet, and
// at a capital after a small letter. "RedApple12" has the words Red, Apple and 12 and gives "R12";
// "icon_sword" gives "IS". Bytes from 0x80 up count as letters, so a longer UTF-8 character isn't
// torn apart.
std::string InitialsOf(std::string_view name) {
  std::vector<std::string> words;
  char before = ' ';
  for (const char letter : name) {
    const bool isDigit = letter >= '0' && letter <= '9', isUpper = letter >= 'A' && letter <= 'Z';
    const bool isWord = isDigit || isUpper || (letter >= 'a' && letter <= 'z') || (letter & 0x80);
    const bool wasDigit = before >= '0' && before <= '9', wasLower = before >= 'a' && before <= 'z';
    const bool wasWord = wasDigit || wasLower || (before >= 'A' && before <= 'Z') || (before & 0x80);
    if (isWord && (!wasWord || isDigit != wasDigit || (isUpper && wasLower))) words.emplace_back();
    if (isWord) words.back() += letter;
    before = letter;
  }
  const auto first = [](const std::string& word) {
    std::u32string letter = ToCodePoints(word).substr(0, 1);
    if (letter[0] >= 'a' && letter[0] <= 'z') letter[0] -= 'a' - 'A';
    return ToUtf8(letter);
  };
  if (words.empty()) return "?";
  if (words.size() == 1) return first(words[0]);
  const std::string& last = words.back();
  // A closing number of up to three digits is kept whole; of a longer one only the first digit
  // remains.
  const bool isNumber = last[0] >= '0' && last[0] <= '9' && last.size() <= 3;
  return first(words[0]) + (isNumber ? last : first(last));
}

}  // namespace

Bitmap PaintSprite(const SpriteLook& look, float margin, float pixelsPerUnit) {
  return Painting(look, margin, pixelsPerUnit).Paint();
}

Bitmap PaintSurroundings(const SpriteLook& look, float pixelsPerUnit) {
  // Only what makes the outline is taken over. The other fields keep their defaults, so no shadow,
  // line, lip or symbol gets into the alpha that is turned around below.
  SpriteLook plain;
  plain.shape = look.shape;
  plain.size = look.size;
  plain.radius = look.radius;
  Bitmap image = PaintSprite(plain, 0, pixelsPerUnit);
  for (size_t i = 0; i < image.pixels.size(); i += 4) {
    image.pixels[i] = image.pixels[i + 1] = image.pixels[i + 2] = 255;
    // An edge pixel with an alpha of 64 becomes 191, so the soft edge fits the sprite's own.
    image.pixels[i + 3] = static_cast<uint8_t>(255 - image.pixels[i + 3]);
  }
  return image;
}

SpriteLook StandIn(std::string_view name) {
  static constexpr Color kColors[] = {
      {0.98f, 0.55f, 0.45f, 1}, {0.99f, 0.72f, 0.34f, 1}, {0.55f, 0.78f, 0.42f, 1}, {0.35f, 0.74f, 0.72f, 1},
      {0.42f, 0.62f, 0.92f, 1}, {0.68f, 0.54f, 0.88f, 1}, {0.93f, 0.52f, 0.70f, 1}};
  uint32_t number = 2166136261u;
  // The same name gets the same colour each time. The cast keeps bytes from 0x80 up equal on
  // platforms with signed and unsigned char.
  for (const char letter : name) number = (number ^ static_cast<uint8_t>(letter)) * 16777619u;
  SpriteLook look;
  look.color = kColors[(number >> 8) % std::size(kColors)];
  look.radius = 28;
  look.symbol = InitialsOf(name);
  // Counted in bytes: "IS" is drawn at 0.46, the longer "R12" at 0.36.
  look.symbolSize = look.symbol.size() > 2 ? 0.36f : 0.46f;
  return look;
}

}  // namespace engine
