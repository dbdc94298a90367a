#include "engine/device/Device.h"

#include <cstdlib>
#include <fstream>

#include "engine/scene/World.h"

namespace engine {

namespace {
std::string g_language, g_id;
const bool g_reset = World::OnReset([] {
  g_language.clear();
  g_id.clear();
});
}  // namespace

std::string Device::Language() {
  if (!g_language.empty()) return g_language;
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(name);
    if (!value || !*value) continue;
    const std::string locale = value;  // such as es_ES.UTF-8
    return locale == "C" || locale.starts_with("C.") || locale == "POSIX"
               ? "en"
               : locale.substr(0, locale.find_first_of("_.@"));
  }
  return "en";
}

std::string Device::Id() {
  if (!g_id.empty()) return g_id;
  std::ifstream file("/etc/machine-id");
  std::string id;
  return file >> id ? id : "unknown-device";
}

void Device::SetLanguage(std::string code) { g_language = std::move(code); }
void Device::SetId(std::string id) { g_id = std::move(id); }

}  // namespace engine
