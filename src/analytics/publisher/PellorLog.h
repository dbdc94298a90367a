// The publisher layer's log, which its settings can switch off.
#pragma once

#include <string_view>

#include "core/Game.h"

namespace game::Pellor {

struct PellorLog {
  static inline bool EnableLog = false;
  static void I(std::string_view text);
  static void E(std::string_view text);
};

}  // namespace game::Pellor
