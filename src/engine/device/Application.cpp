/*
 * Finds the folder for the player's files from the environment and lets a caller replace it;
 * version and identifier come from macros.
 */
#include "engine/device/Application.h"

#include <cstdlib>

namespace engine {

namespace {

std::string UsualDataFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  if (data && *data == '/') return std::string(data) + "/" + Application::Identifier();
  const char* home = std::getenv("HOME");
  return std::string(home && *home ? home : ".") + "/.local/share/" + Application::Identifier();
}

// Worked out on the first call, so later changes to the environment have no effect.
std::string& Folder() {
  static std::string folder = UsualDataFolder();
  return folder;
}

}  // namespace

std::string Application::Version() { return PROGRAM_VERSION; }
std::string Application::Identifier() { return PROGRAM_IDENTIFIER; }
const std::string& Application::DataFolder() { return Folder(); }
void Application::SetDataFolder(std::string path) { Folder() = std::move(path); }

}  // namespace engine
