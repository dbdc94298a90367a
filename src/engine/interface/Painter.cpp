/*
 * Turns quads and polygons from the rectangle's space into vertices of the canvas picture, batched
 * by texture, clip and material. Quads without a turn go through Add, which works in canvas space
 * and cuts them around the holes before Append writes them. Turned quads and polygons are written
 * whole. ToPixels and FromPixels convert between the rectangle and the screen's pixels, for
 * callers that fit places to them.
 */
#include "engine/interface/Painter.h"

#include "engine/picture/CanvasPicture.h"

namespace engine {

void Painter::Quad(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv, Color color) {
  Quad(texture, place, uv, color, color);
}

void Painter::Quad(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv, Color low,
                   Color high) {
  const uint32_t lowColor = PackColor(low), highColor = PackColor(high);
  // Without a turn two corners are enough to know the place, and it stays a rectangle that holes
  // can cut.
  if (m_isStraight) {
    const Vec2 from = m_toCanvas.Point(place.Min()).XY(), to = m_toCanvas.Point(place.Max()).XY();
    return Add(texture, {from.x, from.y, to.x - from.x, to.y - from.y}, uv, lowColor, highColor, 0);
  }
  const Vec2 from = place.Min(), to = place.Max(), uvFrom = uv.Min(), uvTo = uv.Max();
  Append(texture, {{{m_toCanvas.Point(from), uvFrom, lowColor},
                    {m_toCanvas.Point({from.x, to.y}), {uvFrom.x, uvTo.y}, highColor},
                    {m_toCanvas.Point(to), uvTo, highColor},
                    {m_toCanvas.Point({to.x, from.y}), {uvTo.x, uvFrom.y}, lowColor}}});
}

void Painter::Append(const std::shared_ptr<Texture>& texture, const std::array<CanvasVertex, 4>& corners) {
  m_picture->Batch(texture, m_clip, m_material);
  m_picture->AddQuad(corners);
}

namespace {
// The part of a texture that belongs to a part of its place.
Rect PartOf(const Rect& uv, const Rect& whole, const Rect& part) {
  // Uv 0 to 1 over a place from 0 to 100, cut to 25 to 75, gives 0.25 to 0.75. The whole must have
  // a width and a height, as both are divided by.
  const Vec2 step{uv.width / whole.width, uv.height / whole.height};
  return {uv.x + (part.x - whole.x) * step.x, uv.y + (part.y - whole.y) * step.y, part.width * step.x,
          part.height * step.y};
}
}  // namespace

// Holes from this one on are cut out; what is left around one may be cut again by the next.
void Painter::Add(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv, uint32_t low,
                  uint32_t high, size_t hole) {
  while (hole < m_holes.size() && !m_holes[hole].place.Overlaps(place)) ++hole;
  if (hole < m_holes.size()) {
    const Hole& cut = m_holes[hole];
    // A place of 100 by 100 with a hole from 40 to 60 both ways leaves two strips of 40 by 100 at
    // the sides and two of 20 by 40 below and above the hole.
    const Vec2 from = place.Min(), to = place.Max();
    const float left = std::max(from.x, cut.place.x), right = std::min(to.x, cut.place.Max().x);
    const float bottom = std::max(from.y, cut.place.y), top = std::min(to.y, cut.place.Max().y);
    const auto keep = [&](const Rect& part) {
      // Strips without an area are dropped, as when the hole reaches over an edge. The others go
      // on with the next hole, since the earlier ones are done with.
      if (part.width > 0 && part.height > 0) Add(texture, part, PartOf(uv, place, part), low, high, hole + 1);
    };
    keep({from.x, from.y, left - from.x, place.height});
    keep({right, from.y, to.x - right, place.height});
    keep({left, from.y, right - left, bottom - from.y});
    keep({left, top, right - left, to.y - top});
    const Rect inside{left, bottom, right - left, top - bottom};
    // Only plain colour is filled up again. The filling has a texture, so later holes cut it
    // without filling it once more.
    if (!texture && cut.rest) Add(cut.rest, inside, PartOf(cut.uv, cut.place, inside), low, high, hole + 1);
    return;
  }
  // Cutting is flat, so the depth, the same for all corners without a turn, is put back here.
  const float z = m_toCanvas.origin.z;
  const Vec2 to = place.Max(), uvTo = uv.Max();
  Append(texture, {{{{place.x, place.y, z}, uv.Min(), low},
                    {{place.x, to.y, z}, {uv.x, uvTo.y}, high},
                    {{to.x, to.y, z}, uvTo, high},
                    {{to.x, place.y, z}, {uvTo.x, uv.y}, low}}});
}

void Painter::Polygon(const std::shared_ptr<Texture>& texture, std::span<const Corner> corners, Color color) {
  CanvasBatch& batch = m_picture->Batch(texture, m_clip, m_material);
  // Indices count from the start of the picture's vertices, so this must be read before the
  // corners are added.
  const uint32_t first = static_cast<uint32_t>(m_picture->vertices.size()), packed = PackColor(color);
  for (const Corner& corner : corners)
    m_picture->vertices.push_back({m_toCanvas.Point(corner.place), corner.uv, packed});
  // A fan around the first corner: five corners give 0-1-2, 0-2-3 and 0-3-4, nine indices. It
  // covers the surface only if that has no dents.
  for (uint32_t i = 2; i < corners.size(); ++i)
    for (const uint32_t corner : {0u, i - 1, i}) m_picture->indices.push_back(first + corner);
  batch.indexCount += 3 * static_cast<uint32_t>(corners.size() - 2);
}

// Only along the axes: IsOnPixels says that there is no turn.
Vec2 Painter::ToPixels(Vec2 point) const {
  return (m_toCanvas.Point(point).XY() - m_canvasCorner) * m_canvasScale;
}

// Undoes ToPixels in reverse order. With scale 2, canvas corner -100, origin 10 and no stretch,
// pixel 240 becomes 120, then 20 in the canvas and 10 in the rectangle.
Vec2 Painter::FromPixels(Vec2 pixels) const {
  const Vec2 inCanvas = pixels / m_canvasScale + m_canvasCorner - m_toCanvas.origin.XY();
  return {inCanvas.x / m_toCanvas.right.x, inCanvas.y / m_toCanvas.up.y};
}

}  // namespace engine
