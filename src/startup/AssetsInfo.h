#pragma once

#include <string>

#include "core/Game.h"
#include "engine/scene/Task.h"

namespace game {

// The newest content that the game's server knows of. Empty until the start-up has asked, or when it got no
// good answer.
struct AssetsInfo {
  static std::string RuntimeVersion;  // of program and content: four parts
  static std::string AssetServer;
  static int NewestVersion;  // of the content: the fourth part

  // Tells ApplicationInfo too, when there is a newer program.
  static Task<> RequestNewestAssetVersion();

  // Loads newer content, and remembers its version when that has worked. The start-up's screen shows how far
  // it is.
  static Task<> Hotfix();
  static Task<bool> HotfixTask();
};

}  // namespace game
