/*
 * Keeps pixels in memory and notes which rows have changed, so that the drawing side can fetch
 * just those. The constructor with NoPixels sets up the number, the size and an empty range of
 * rows; the public ones build on it and mark all rows. Update widens the range, and
 * TakeChangedRows hands it over and empties it.
 */
#include "engine/picture/Texture.h"

#include "engine/picture/Bitmap.h"
#include "engine/picture/RenderTarget.h"

namespace engine {

namespace {
int NextId() {
  static int last = 0;
  return ++last;
}
}  // namespace

Texture::Texture(int width, int height, NoPixels)
    : m_id(NextId()),
      m_width(std::max(width, 1)),
      m_height(std::max(height, 1)),
      m_changedFrom(0),
      m_changedTo(0) {}

Texture::Texture(int width, int height, TextureFormat format) : Texture(width, height, NoPixels()) {
  m_format = format;
  m_pixels.resize(size_t(m_width) * size_t(m_height) * size_t(BytesPerPixel()));
  m_changedTo = m_height;
}

Texture::Texture(const Bitmap& image) : Texture(image.width, image.height) {
  if (!image.pixels.empty()) m_pixels = image.pixels;
}

Texture::~Texture() = default;

void Texture::Update(int x, int y, int width, int height, const uint8_t* pixels) {
  const size_t bytes = size_t(BytesPerPixel());
  // A rectangle that sticks out is dropped as a whole, not clipped.
  if (x < 0 || y < 0 || width <= 0 || height <= 0 || x + width > m_width || y + height > m_height) return;
  for (int row = 0; row < height; ++row)
    std::copy_n(pixels + size_t(row) * size_t(width) * bytes, size_t(width) * bytes,
                &m_pixels[(size_t(y + row) * size_t(m_width) + size_t(x)) * bytes]);
  // Turns an empty range inside out, so that min and max below take the new rows alone. For rows 5
  // to 7 the range becomes 5 to 8; starting from 0 and 0 it would be 0 to 8.
  if (m_changedFrom == m_changedTo) m_changedFrom = m_height, m_changedTo = 0;
  m_changedFrom = std::min(m_changedFrom, y);
  m_changedTo = std::max(m_changedTo, y + height);
}

bool Texture::TakeChangedRows(int& first, int& count) {
  first = m_changedFrom;
  count = m_changedTo - m_changedFrom;
  m_changedFrom = m_changedTo = 0;
  return count > 0;
}

RenderTarget::RenderTarget(int width, int height, bool precise)
    : Texture(width, height, NoPixels()), m_precise(precise) {}

}  // namespace engine
