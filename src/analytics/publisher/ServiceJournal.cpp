/*
 * Appends each call to its service's file as one line of JSON. Write turns named values into an
 * object first, while WriteJson takes finished JSON as it is.
 */
#include "analytics/publisher/ServiceJournal.h"

#include <filesystem>
#include <fstream>

#include "engine/device/Application.h"

namespace game::Pellor {

std::string ServiceJournal::PathOf(const std::string& service) {
  return Application::DataFolder() + "/services/" + service + ".log";
}

std::string ServiceJournal::ToJsonObject(const ServiceValues& values) {
  std::string fields;
  for (const auto& [name, value] : values)
    fields += (fields.empty() ? "" : ",") + ToJson(name) + ":" +
              std::visit([](const auto& given) { return ToJson(given); }, value);
  return "{" + fields + "}";
}

void ServiceJournal::Write(const std::string& service, const std::string& call, const ServiceValues& values) {
  WriteJson(service, call, ToJsonObject(values));
}

// A journal that can't be written is no reason to disturb the game, and a full one begins anew.
void ServiceJournal::WriteJson(const std::string& service, const std::string& call, const std::string& json) {
  // 4 * 1,048,576 = 4,194,304 bytes. The size is checked before writing, so the last line may go
  // past it.
  constexpr uintmax_t kLargest = 4 << 20;
  const std::filesystem::path path = PathOf(service);
  std::error_code error;
  std::filesystem::create_directories(path.parent_path(), error);
  // For a missing file file_size returns the largest uintmax_t, which isn't below the limit, so
  // the file is created by the truncating mode.
  const bool goesOn = std::filesystem::file_size(path, error) < kLargest;
  std::ofstream(path, goesOn ? std::ios::app : std::ios::trunc)
      << "{" << ToJson(call) << ":" << json << "}\n";
}

}  // namespace game::Pellor
