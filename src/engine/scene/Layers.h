// The layers that objects lie on, by name. Rays, traps and cameras pick them by mask: one bit for each layer.
#pragma once

#include <initializer_list>
#include <string_view>

namespace engine {

class Layers {
 public:
  static constexpr int kCount = 32;
  static constexpr int kAll = -1;  // the mask of all layers

  // -1 when there is no such layer.
  static int Find(std::string_view name);
  // Empty when the layer has no name.
  static std::string_view Name(int layer);

  static constexpr int Mask(int layer) { return static_cast<int>(1u << (layer & 31)); }
  // Names that aren't known are logged and left out.
  static int Mask(std::initializer_list<std::string_view> names);
  static constexpr bool Has(int mask, int layer) { return mask & Mask(layer); }
};

}  // namespace engine
