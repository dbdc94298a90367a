/*
 * Turns a sprite or a texture into quads and polygons for the painter. Image::Draw picks the
 * pixels of the sprite for the size at hand, then takes one way by kind: a whole quad, nine
 * stretched parts, a shortened bar, a cut quad or a sector. Positions and texture coordinates are
 * cut by the same shares, so the picture stays in place when a part of it is left out.
 */
#include "engine/interface/Image.h"

#include "engine/interface/Painter.h"
#include "engine/picture/Texture.h"

namespace engine {

REGISTER_CLASS(Image);
REGISTER_CLASS(RawImage);

void Image::SetNativeSize() {
  if (m_sprite) GetRect().SetSize(m_sprite->Size());
}

void Image::Draw(Painter& painter) {
  Rect place = GetRect().LocalRect();
  const Color color = m_color * painter.Tint();
  Sprite::Piece piece;
  if (m_sprite && m_material && m_kind != ImageKind::Sliced)
    piece = {m_sprite->WholeTexture(), {0, 0, 1, 1}, m_sprite->Size()};  // shaders count on the whole
  else if (m_sprite)
    piece = m_sprite->Pixels(painter.PixelsPerUnit() * SharpnessFor(place));
  if (m_kind == ImageKind::Filled && m_fillAmount <= 0) return;
  if (m_sprite && m_kind == ImageKind::Sliced) return DrawSliced(painter, piece, place, color);
  if (m_sprite && m_kind == ImageKind::Filled && m_isBar) return DrawBar(painter, piece, place, color);
  Rect uv{0, 0, 1, 1};
  if (m_sprite) {
    const Vec2 size = m_sprite->Size();
    // A piece can be larger than its sprite, by a margin, and the quad then grows past the
    // rectangle. A sprite of 100 by 50 with a piece of 104 by 54 in a place of 200 by 200 gets the
    // factors 2 and 4, so a quad of 208 by 216. Keeping its shape, it gets 2 for both: 208 by 108
    // around the same middle.
    Vec2 factor{place.width / size.x, place.height / size.y};
    if (m_keepsShape) factor.x = factor.y = std::min(factor.x, factor.y);
    const Vec2 full = piece.size * factor, middle = place.Center();
    place = {middle.x - full.x / 2, middle.y - full.y / 2, full.x, full.y};
    uv = piece.uv;
  }
  if (m_kind != ImageKind::Filled || m_fillAmount >= 1) return painter.Quad(piece.texture, place, uv, color);
  if (m_fillFrom == FillFrom::Around) return DrawSector(painter, piece.texture, place, uv, color);
  painter.Quad(piece.texture, FilledPart(place), FilledPart(uv), color);
}

Rect Image::FilledPart(Rect whole) const {
  const Vec2 hidden = whole.Size() * (1 - m_fillAmount);
  if (m_fillFrom == FillFrom::Right) whole.x += hidden.x;
  if (m_fillFrom == FillFrom::Top) whole.y += hidden.y;
  if (m_fillFrom == FillFrom::Left || m_fillFrom == FillFrom::Right)
    whole.width -= hidden.x;
  else
    whole.height -= hidden.y;
  return whole;
}

// Stretched sprites need more pixels than a unit of the interface has.
float Image::SharpnessFor(const Rect& place) const {
  // Edges of sliced sprites and bars are not enlarged, so they need no more pixels. Beyond this
  // line a sprite has to be there.
  if (m_kind == ImageKind::Sliced || m_isBar) return 1;
  const Vec2 size = m_sprite->Size();
  const float factor = std::max(place.width / size.x, place.height / size.y);
  return factor > 0 ? factor : 1;
}

// A short one keeps the round corners that it begins with.
void Image::DrawBar(Painter& painter, const Sprite::Piece& piece, const Rect& whole, Color color) const {
  Rect part = FilledPart(whole);
  // With a border of 10, a bar of 200 by 30 filled to 0.05 is 10 wide, too short for two corners
  // of 10. It is drawn 20 wide and cut off at 10, which leaves the left corners in their full
  // shape.
  const float end = part.Max().x, shortest = std::min({2 * m_sprite->Border(), whole.height, whole.width});
  if (m_fillFrom != FillFrom::Left || part.width >= shortest) return DrawSliced(painter, piece, part, color);
  part.width = shortest;
  DrawSliced(painter, piece, part, color, end);
}

void Image::DrawSliced(Painter& painter, const Sprite::Piece& piece, const Rect& place, Color color,
                       float end) const {
  if (place.width <= 0 || place.height <= 0) return;  // a bar at its begin; its margins would still be seen
  const Vec2 margin = (piece.size - m_sprite->Size()) / 2;
  // Two borders never take more than the place has: 12 units of width turn a border of 10 into 6.
  // The texture side keeps the full border, so the corners shrink instead of being cut.
  const float border = std::min({m_sprite->Border(), place.width / 2, place.height / 2});
  const float inPiece = m_sprite->Border();
  const float xs[] = {place.x - margin.x, place.x + border, place.Max().x - border, place.Max().x + margin.x};
  const float ys[] = {place.y - margin.y, place.y + border, place.Max().y - border, place.Max().y + margin.y};
  const Vec2 edge{(margin.x + inPiece) / piece.size.x * piece.uv.width,
                  (margin.y + inPiece) / piece.size.y * piece.uv.height};
  const Vec2 uvMax = piece.uv.Max();
  const float us[] = {piece.uv.x, piece.uv.x + edge.x, uvMax.x - edge.x, uvMax.x};
  const float vs[] = {piece.uv.y, piece.uv.y + edge.y, uvMax.y - edge.y, uvMax.y};
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      const float width = xs[column + 1] - xs[column];
      const Rect part{xs[column], ys[row], std::min(width, end - xs[column]), ys[row + 1] - ys[row]};
      // Also keeps a column without width from reaching the division below.
      if (part.width <= 0 || part.height <= 0) continue;
      const float seen = part.width / width;
      painter.Quad(piece.texture, part,
                   {us[column], vs[row], (us[column + 1] - us[column]) * seen, vs[row + 1] - vs[row]}, color);
    }
}

// Clockwise from the top.
void Image::DrawSector(Painter& painter, const std::shared_ptr<Texture>& texture, const Rect& place,
                       const Rect& uv, Color color) const {
  const auto corner = [&](Vec2 share) {
    return Painter::Corner{place.Min() + place.Size() * share, uv.Min() + uv.Size() * share};
  };
  // Where a hand of a clock meets the edge.
  const auto edge = [](float turn) {
    const Vec2 way{std::sin(turn * 2 * kPi), std::cos(turn * 2 * kPi)};
    return Vec2{0.5f, 0.5f} + way / (2 * std::max(std::abs(way.x), std::abs(way.y)));
  };
  // Steps of an eighth put a point on every corner of the rectangle, which a wider triangle would
  // cut off. A fill of 0.3 gives triangles up to 0.125, 0.25 and 0.3.
  for (float from = 0; from < m_fillAmount; from += 0.125f) {
    const Painter::Corner corners[] = {corner({0.5f, 0.5f}), corner(edge(from)),
                                       corner(edge(std::min(from + 0.125f, m_fillAmount)))};
    painter.Polygon(texture, corners, color);
  }
}

void RawImage::SetNativeSize() {
  if (m_texture)
    GetRect().SetSize({static_cast<float>(m_texture->Width()), static_cast<float>(m_texture->Height())});
}

void RawImage::Draw(Painter& painter) {
  painter.Quad(m_texture, GetRect().LocalRect(), m_part, m_color * painter.Tint());
}

}  // namespace engine
