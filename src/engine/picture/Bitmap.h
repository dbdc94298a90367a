// Pixels in memory, and as PNG files.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

struct Bitmap {
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;  // red, green, blue, alpha; from the upper left corner, row by row

  Bitmap() = default;
  Bitmap(int width, int height) : width(width), height(height), pixels(size_t(width) * size_t(height) * 4) {}

  Color At(int x, int y) const;
  void Set(size_t index, const Color& color);  // its place counts row by row
  // False when the file can't be written; the log tells why.
  bool SavePng(const std::string& path) const;
  // An empty image when the bytes hold no picture.
  static Bitmap Decode(std::string_view file);
};

}  // namespace engine
