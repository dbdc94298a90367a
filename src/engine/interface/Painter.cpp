#include "engine/interface/Painter.h"

#include "engine/picture/CanvasPicture.h"

namespace engine {

void Painter::Quad(const std::shared_ptr<Texture>& texture, const Rect& place, const Rect& uv, Color color) {
  const Vec2 low = place.Min(), high = place.Max();
  Quad(texture, {low, Vec2{low.x, high.y}, high, Vec2{high.x, low.y}}, uv, {color, color, color, color});
}

void Painter::Quad(const std::shared_ptr<Texture>& texture, const std::array<Vec2, 4>& corners,
                   const Rect& uv, const std::array<Color, 4>& colors) {
  CanvasBatch& batch = m_picture->Batch(texture, m_clip, m_material);
  auto& vertices = m_picture->vertices;
  const uint32_t first = static_cast<uint32_t>(vertices.size());
  const Vec2 low = uv.Min(), high = uv.Max();
  const Vec2 uvs[] = {low, {low.x, high.y}, high, {high.x, low.y}};
  for (size_t i = 0; i < 4; ++i)
    vertices.push_back({m_toCanvas.Point(corners[i]), uvs[i], PackColor(colors[i])});
  for (const uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) m_picture->indices.push_back(first + corner);
  batch.indexCount += 6;
}

}  // namespace engine
