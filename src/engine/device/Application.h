// What the program knows of itself: its version, and where it may keep the player's files.
#pragma once

#include <string>

namespace engine {

class Application {
 public:
  static std::string Version();  // such as "1.0.0"
  static std::string Identifier();

  // Saves, preferences and everything else that outlives a run; without a slash at the end. It may not exist
  // yet.
  static const std::string& DataFolder();
  static void SetDataFolder(std::string path);
};

}  // namespace engine
