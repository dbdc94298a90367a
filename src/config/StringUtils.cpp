/*
 * Rounds by scaling, flooring and scaling back, and shortens an amount by one division by 1000 for
 * each unit.
 */
#include "config/StringUtils.h"

#include <cmath>

#include "core/Game.h"
#include "engine/base/Log.h"

namespace game {

float StringUtils::Round(float value, int digits) {
  const float scale = std::pow(10.0f, static_cast<float>(digits));
  return std::floor(value * scale + 0.5f) / scale;
}

std::string StringUtils::FormatCurrency(int64_t num, int digit) {
  constexpr const char* kUnits[] = {"", "K", "M"};
  auto value = static_cast<float>(num);
  size_t step = 0;
  // 1500 takes one step and becomes 1.5 with K; a negative amount takes none.
  for (; num > 999 && (step == 0 || value >= 1000); ++step) value /= 1000;
  if (step < std::size(kUnits)) return ToText(Round(value, digit)) + kUnits[step];
  Log::Error("超出单位表中的最大单位");
  return ToText(num);
}

}  // namespace game
