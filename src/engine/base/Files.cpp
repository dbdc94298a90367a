#include "engine/base/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <filesystem>

#include "engine/base/AtStart.h"

namespace engine {

namespace {
// A file that may not grow any further fails its writer, as a full disk does, and doesn't end the program.
// Those that it starts don't inherit this.
AT_START(std::signal(SIGXFSZ, [](int) {}) != SIG_ERR);

// A new name in it reaches the disk. Some folders can't do that; the files themselves are safe all the same.
void FlushFolder(const std::filesystem::path& path) {
  const int folder = open(path.empty() ? "." : path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder < 0) return;
  fsync(folder);
  close(folder);
}
}  // namespace

std::optional<std::string> ReadFile(const std::string& path) {
  const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(path.c_str(), "rb"), std::fclose);
  if (!file) return std::nullopt;
  std::string content;
  char buffer[16384];
  while (const size_t count = std::fread(buffer, 1, sizeof buffer, file.get())) content.append(buffer, count);
  if (std::ferror(file.get())) return std::nullopt;
  return content;
}

std::optional<std::string> ReadText(const std::string& path) {
  auto text = ReadFile(path);
  if (text) text->erase(0, text->size() - WithoutMark(*text).size());
  return text;
}

std::string_view WithoutMark(std::string_view text) {
  constexpr std::string_view kMark = "\xEF\xBB\xBF";
  return text.starts_with(kMark) ? text.substr(kMark.size()) : text;
}

bool WriteFile(const std::string& path, std::string_view content) {
  std::error_code error;
  const std::filesystem::path folder = std::filesystem::path(path).parent_path();
  std::filesystem::create_directories(folder, error);
  const std::string fresh = path + ".new";
  const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
  if (file < 0) return false;
  bool written = true;
  while (written && !content.empty()) {
    const ssize_t count = write(file, content.data(), content.size());
    written = count > 0;
    if (written) content.remove_prefix(static_cast<size_t>(count));
  }
  written = written && fsync(file) == 0;
  written = close(file) == 0 && written;
  if (written) std::filesystem::rename(fresh, path, error);
  if (written && !error) {
    FlushFolder(folder);
    return true;
  }
  unlink(fresh.c_str());
  return false;
}

}  // namespace engine
