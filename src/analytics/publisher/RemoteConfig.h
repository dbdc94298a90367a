// Values that the analytics service hands out to try things on some of the players. So far none arrive.
#pragma once

#include "core/Game.h"

namespace game {

struct RemoteConfig {
  // Empty when there is none.
  static std::string Value(std::string_view /*key*/) { return {}; }
};

}  // namespace game
