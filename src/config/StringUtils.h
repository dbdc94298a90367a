// Short texts of numbers.
#pragma once

#include <cstdint>
#include <string>

namespace game {

class StringUtils {
 public:
  // Halves go up.
  static float Round(float value, int digits);
  // 999, 1.5K, 2M. From a billion on the plain number.
  static std::string FormatCurrency(int64_t num, int digit);
};

}  // namespace game
