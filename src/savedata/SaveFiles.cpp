/*
 * Reads and writes whole files through POSIX calls, behind one replaceable instance that callers
 * reach by Get. Replace builds on the other methods: it writes and flushes a temporary file,
 * renames it over the target and flushes the folder. Failed opens, reads, writes and flushes throw
 * std::system_error with the errno reason.
 */
#include "savedata/SaveFiles.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <system_error>

#include "engine/scene/World.h"

namespace game {

namespace {
SaveFiles g_real;
SaveFiles* g_used = &g_real;
AT_START(engine::World::OnReset([] { g_used = &g_real; }));

// A file descriptor that closes itself.
class Descriptor {
 public:
  Descriptor(const std::string& path, int flags)
      : m_path(path), m_number(open(path.c_str(), flags | O_CLOEXEC, 0644)) {
    if (m_number < 0) Fail("open");
  }
  ~Descriptor() { close(m_number); }
  int Number() const { return m_number; }
  [[noreturn]] void Fail(const char* what) const {
    throw std::system_error(errno, std::generic_category(), std::string(what) + " " + m_path);
  }

 private:
  std::string m_path;
  int m_number;
};
}  // namespace

SaveFiles& SaveFiles::Get() { return *g_used; }
// The instance isn't owned: it must outlive its use, and null or a reset of the world brings back
// the real one.
void SaveFiles::Use(SaveFiles* files) { g_used = files ? files : &g_real; }

std::string FolderOf(const std::string& path) { return std::filesystem::path(path).parent_path().string(); }

std::optional<std::string> SaveFiles::Read(const std::string& path) {
  if (!Exists(path)) return std::nullopt;
  const Descriptor file(path, O_RDONLY);
  std::string bytes;
  char buffer[65536];
  while (true) {
    const ssize_t count = read(file.Number(), buffer, sizeof buffer);
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) file.Fail("read");
    if (count == 0) return bytes;
    bytes.append(buffer, static_cast<size_t>(count));
  }
}

bool SaveFiles::Exists(const std::string& path) {
  std::error_code error;
  return std::filesystem::is_regular_file(path, error);
}

void SaveFiles::Write(const std::string& path, const std::string& bytes) {
  const Descriptor file(path, O_WRONLY | O_CREAT | O_TRUNC);
  // One call may take only a part: if 60 of 100 bytes are written, the next call starts at 60 and
  // offers 40.
  for (size_t at = 0; at < bytes.size();) {
    const ssize_t written = write(file.Number(), bytes.data() + at, bytes.size() - at);
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) {
      const int reason = errno;
      unlink(path.c_str());  // half a file would keep what was left of the room from all others
      // unlink may overwrite errno, and Fail reads it for the exception.
      errno = reason;
      file.Fail("write");
    }
    at += static_cast<size_t>(written);
  }
}

void SaveFiles::Flush(const std::string& path) {
  // Opening read-only lets this serve folders too, as MakeFolder and Replace need.
  const Descriptor file(path, O_RDONLY);
  if (fsync(file.Number()) != 0) file.Fail("flush");
}

void SaveFiles::Rename(const std::string& from, const std::string& to) { std::filesystem::rename(from, to); }

void SaveFiles::Link(const std::string& path, const std::string& secondName) {
  std::filesystem::create_hard_link(path, secondName);
}

// A folder whose name hasn't reached the disk would be lost with all that lies in it.
void SaveFiles::MakeFolder(const std::string& path) {
  if (path.empty() || std::filesystem::is_directory(path)) return;
  const std::string parent = FolderOf(path);
  // Parents come first: for saves/7 with neither there, saves is created and flushed into the
  // current folder before 7 is created in it.
  MakeFolder(parent);
  std::filesystem::create_directory(path);
  Flush(parent.empty() ? "." : parent);
}

void SaveFiles::Replace(const std::string& path, const std::string& bytes) {
  const std::string temporary = path + ".tmp";
  Write(temporary, bytes);
  // The bytes must be on the disk before the rename; otherwise a crash could leave the final name
  // on incomplete data.
  Flush(temporary);
  Rename(temporary, path);
  Flush(FolderOf(path));
}

}  // namespace game
