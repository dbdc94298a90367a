/*
 * Keeps the canvases' triangles and the list of all pictures. A picture is filled by Clear, then
 * Batch, then AddQuad, which adds its indices to the last batch; batches store only counts, so
 * their order must match that of the indices. Functions given to BeforeDrawing run in UpdateAll,
 * in the order they were added.
 */
#include "engine/picture/CanvasPicture.h"

namespace engine {

namespace {
std::vector<CanvasPicture*> g_pictures;
std::vector<void (*)()>& Updates() {
  // Created at the first call, so BeforeDrawing also works while static variables of other sources
  // are being initialized.
  static std::vector<void (*)()> updates;
  return updates;
}
}  // namespace

const std::vector<CanvasPicture*>& CanvasPicture::All() { return g_pictures; }

bool CanvasPicture::BeforeDrawing(void (*update)()) {
  Updates().push_back(update);
  return true;
}

void CanvasPicture::UpdateAll() {
  for (void (*update)() : Updates()) update();
}

uint32_t PackColor(Color color) {
  // Rounds to the nearest of 256 steps, so a trip through UnpackColor can shift a part slightly:
  // 0.5 becomes 128 and returns as about 0.502.
  const auto byte = [](float value) { return static_cast<uint32_t>(Clamp01(value) * 255 + 0.5f); };
  return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

Color UnpackColor(uint32_t color) {
  const auto part = [color](int shift) { return static_cast<float>(color >> shift & 255) / 255; };
  return {part(0), part(8), part(16), part(24)};
}

CanvasPicture::CanvasPicture() {
  static int last = 0;
  m_id = ++last;
  g_pictures.push_back(this);
}

CanvasPicture::~CanvasPicture() { std::erase(g_pictures, this); }

void CanvasPicture::Clear() {
  vertices.clear();
  indices.clear();
  batches.clear();
}

CanvasBatch& CanvasPicture::Batch(const std::shared_ptr<Texture>& texture, const Rect& clip,
                                  const std::shared_ptr<Material>& material) {
  // Only the last batch is compared: going back to an earlier texture opens a new batch, which
  // keeps the drawing order. The returned reference holds only until another batch is added.
  if (!batches.empty()) {
    CanvasBatch& last = batches.back();
    const Rect& old = last.clip;
    if (last.texture == texture && last.material == material && old.x == clip.x && old.y == clip.y &&
        old.width == clip.width && old.height == clip.height)
      return last;
  }
  return batches.emplace_back(CanvasBatch{texture, material, clip});
}

void CanvasPicture::AddQuad(const std::array<CanvasVertex, 4>& corners) {
  // Needs an open batch. With 4 vertices present, the new indices are 4, 5, 6 and 4, 6, 7: two
  // triangles that share a diagonal.
  const uint32_t first = static_cast<uint32_t>(vertices.size());
  vertices.insert(vertices.end(), corners.begin(), corners.end());
  for (const uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) indices.push_back(first + corner);
  batches.back().indexCount += 6;
}

void CanvasPicture::AddQuad(const Rect& place, const Rect& uv, Color color) {
  const uint32_t packed = PackColor(color);
  const Vec2 low = place.Min(), high = place.Max(), uvLow = uv.Min(), uvHigh = uv.Max();
  AddQuad({{{low, uvLow, packed},
            {{low.x, high.y}, {uvLow.x, uvHigh.y}, packed},
            {high, uvHigh, packed},
            {{high.x, low.y}, {uvHigh.x, uvLow.y}, packed}}});
}

}  // namespace engine
