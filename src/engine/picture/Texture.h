// Pictures that shapes and widgets are covered with.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"

namespace engine {

struct Bitmap;

enum class TextureFormat {
  Color,     // red, green, blue, alpha
  Alpha,     // one byte: how much of the vertex colour shows
  Distance,  // one byte: the distance to an outline, 128 on it, more inside; stays sharp when enlarged
};
ENUM_NAMES(TextureFormat, Color, Alpha, Distance)

// The pixels stay in memory and reach the graphics side when something is first drawn with them.
class Texture : public Asset {
 public:
  Texture(int width, int height, TextureFormat format = TextureFormat::Color);
  explicit Texture(const Bitmap& image);
  ~Texture() override;
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int Width() const { return m_width; }
  int Height() const { return m_height; }
  TextureFormat Format() const { return m_format; }
  int BytesPerPixel() const { return m_format == TextureFormat::Color ? 4 : 1; }

  // From the upper left corner, row by row. Texture coordinates count from the lower left corner.
  const std::vector<uint8_t>& Pixels() const { return m_pixels; }
  // False when only the graphics side has them.
  bool HasPixels() const { return !m_pixels.empty(); }
  // Replaces a rectangle of pixels, x and y from the upper left corner.
  void Update(int x, int y, int width, int height, const uint8_t* pixels);

  // Goes on beyond its edges; otherwise the edge's pixels do.
  bool repeats = false;
  bool shrinks = true;  // has smaller copies for what is seen from afar
  // Blends between pixels.
  bool smooth = true;

  // For the drawing side: a number for this texture, never used again, and the rows changed since last asked.
  int Id() const { return m_id; }
  bool TakeChangedRows(int& first, int& count);

 protected:
  struct NoPixels {};
  Texture(int width, int height, NoPixels);

 private:
  int m_id;
  int m_width, m_height;
  TextureFormat m_format = TextureFormat::Color;
  std::vector<uint8_t> m_pixels;
  int m_changedFrom, m_changedTo;  // rows
};

}  // namespace engine
