/*
 * Turns picture files into rows of four bytes per pixel, gives access to single pixels as colours
 * from 0 to 1, and writes them as PNG. The stb sources are compiled in here, private to this
 * source.
 */
#include "engine/picture/Bitmap.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_NO_STDIO
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

#include "engine/base/Log.h"

namespace engine {

Color Bitmap::At(int x, int y) const {
  const uint8_t* p = &pixels[(size_t(y) * size_t(width) + size_t(x)) * 4];
  return Color{float(p[0]), float(p[1]), float(p[2]), float(p[3])} * (1 / 255.0f);
}

void Bitmap::Set(size_t index, const Color& color) {
  // Parts outside 0 to 1 are clamped before the cast, and the added half rounds to the nearest
  // byte: 0.5 becomes 128.
  const float parts[] = {color.r, color.g, color.b, color.a};
  for (size_t part = 0; part < 4; ++part)
    pixels[index * 4 + part] = static_cast<uint8_t>(Clamp01(parts[part]) * 255 + 0.5f);
}

bool Bitmap::SavePng(const std::string& path) const {
  // Rows follow each other without padding, so one takes width * 4 bytes. An empty picture counts
  // as a failure.
  if (width > 0 && height > 0 && stbi_write_png(path.c_str(), width, height, 4, pixels.data(), width * 4))
    return true;
  Log::Error("[Picture] '{0}' could not be written.", path);
  return false;
}

Bitmap Bitmap::Decode(std::string_view file) {
  Bitmap image;
  int channels = 0;
  // The last argument asks for four channels whatever the file has; channels only receives the
  // file's own count.
  stbi_uc* data = stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(file.data()), int(file.size()),
                                        &image.width, &image.height, &channels, 4);
  if (!data) return {};
  image.pixels.assign(data, data + size_t(image.width) * size_t(image.height) * 4);
  stbi_image_free(data);
  return image;
}

}  // namespace engine
