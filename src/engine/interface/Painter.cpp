#include "engine/interface/Painter.h"

#include "engine/picture/CanvasPicture.h"

namespace engine {

void Painter::Quad(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv, Color color) {
  Quad(texture, place, uv, color, color);
}

void Painter::Quad(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv, Color low,
                   Color high) {
  const uint32_t lowColor = PackColor(low), highColor = PackColor(high);
  if (m_isStraight) {
    const Vec2 from = m_toCanvas.Point(place.Min()).XY(), to = m_toCanvas.Point(place.Max()).XY();
    return Add(texture, {from.x, from.y, to.x - from.x, to.y - from.y}, uv, lowColor, highColor, 0);
  }
  CanvasBatch& batch = m_picture->Batch(texture, m_clip, m_material);
  const uint32_t first = static_cast<uint32_t>(m_picture->vertices.size());
  const Vec2 from = place.Min(), to = place.Max(), uvFrom = uv.Min(), uvTo = uv.Max();
  m_picture->vertices.push_back({m_toCanvas.Point(from), uvFrom, lowColor});
  m_picture->vertices.push_back({m_toCanvas.Point({from.x, to.y}), {uvFrom.x, uvTo.y}, highColor});
  m_picture->vertices.push_back({m_toCanvas.Point(to), uvTo, highColor});
  m_picture->vertices.push_back({m_toCanvas.Point({to.x, from.y}), {uvTo.x, uvFrom.y}, lowColor});
  for (const uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) m_picture->indices.push_back(first + corner);
  batch.indexCount += 6;
}

// Holes from this one on are cut out; what is left around one may be cut again by the next.
void Painter::Add(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv, uint32_t low,
                  uint32_t high, size_t hole) {
  while (hole < m_holes.size() && !m_holes[hole].place.Overlaps(place)) ++hole;
  if (hole < m_holes.size()) {
    const Rect& cut = m_holes[hole].place;
    const Vec2 from = place.Min(), to = place.Max();
    const float left = std::max(from.x, cut.x), right = std::min(to.x, cut.x + cut.width);
    const float bottom = std::max(from.y, cut.y), top = std::min(to.y, cut.y + cut.height);
    const auto keep = [&](float x, float y, float farX, float farY) {
      if (farX <= x || farY <= y) return;
      const Vec2 step{uv.width / place.width, uv.height / place.height};
      const Rect part{uv.x + (x - from.x) * step.x, uv.y + (y - from.y) * step.y, (farX - x) * step.x,
                      (farY - y) * step.y};
      Add(texture, {x, y, farX - x, farY - y}, part, low, high, hole + 1);
    };
    keep(from.x, from.y, left, to.y);
    keep(right, from.y, to.x, to.y);
    keep(left, from.y, right, bottom);
    keep(left, top, right, to.y);
    if (!texture && m_holes[hole].rest) Add(m_holes[hole].rest, cut, m_holes[hole].uv, low, high, hole + 1);
    return;
  }
  CanvasBatch& batch = m_picture->Batch(texture, m_clip, m_material);
  auto& vertices = m_picture->vertices;
  const uint32_t first = static_cast<uint32_t>(vertices.size());
  const float z = m_toCanvas.origin.z;
  const Vec2 to = place.Max(), uvTo = uv.Max();
  vertices.push_back({{place.x, place.y, z}, uv.Min(), low});
  vertices.push_back({{place.x, to.y, z}, {uv.x, uvTo.y}, high});
  vertices.push_back({{to.x, to.y, z}, uvTo, high});
  vertices.push_back({{to.x, place.y, z}, {uvTo.x, uv.y}, low});
  for (const uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) m_picture->indices.push_back(first + corner);
  batch.indexCount += 6;
}

void Painter::Polygon(const std::shared_ptr<Texture>& texture, std::span<const Corner> corners, Color color) {
  CanvasBatch& batch = m_picture->Batch(texture, m_clip, m_material);
  const uint32_t first = static_cast<uint32_t>(m_picture->vertices.size()), packed = PackColor(color);
  for (const Corner& corner : corners)
    m_picture->vertices.push_back({m_toCanvas.Point(corner.place), corner.uv, packed});
  for (uint32_t i = 2; i < corners.size(); ++i)
    for (const uint32_t corner : {0u, i - 1, i}) m_picture->indices.push_back(first + corner);
  batch.indexCount += 3 * static_cast<uint32_t>(corners.size() - 2);
}

// Only along the axes: IsOnPixels says that there is no turn.
Vec2 Painter::ToPixels(Vec2 point) const {
  return (m_toCanvas.Point(point).XY() - m_canvasCorner) * m_canvasScale;
}

Vec2 Painter::FromPixels(Vec2 pixels) const {
  const Vec2 inCanvas = pixels / m_canvasScale + m_canvasCorner - m_toCanvas.origin.XY();
  return {inCanvas.x / m_toCanvas.right.x, inCanvas.y / m_toCanvas.up.y};
}

}  // namespace engine
