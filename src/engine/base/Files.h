// Whole files in one call. Paths are UTF-8.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// None when it can't be read.
std::optional<std::string> ReadFile(const std::string& path);
// The same for texts that people write.
std::optional<std::string> ReadText(const std::string& path);
// The text behind the byte order mark that spreadsheets begin theirs with.
std::string_view WithoutMark(std::string_view text);
// Makes the folders that are missing. The old content stays whole until the new one is written, also when the
// power fails. False when that can't be done.
bool WriteFile(const std::string& path, std::string_view content);

}  // namespace engine
