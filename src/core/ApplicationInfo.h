#pragma once

#include <string>

#include "core/Game.h"

namespace game {

// What the build tells of itself.
struct ApplicationInfo {
  static constexpr int Channel = 10002;  // sent with account requests
  static bool NewVersionAvailable;       // set at start-up
  // The program's version with that of the installed content: "1.2.0.15".
  static std::string FullVersion();
};

}  // namespace game
