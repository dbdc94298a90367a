// The few operations on files that saving needs, so that tests can cut the power at each of them.
#pragma once

#include <optional>
#include <string>

namespace game {

class SaveFiles {
 public:
  virtual ~SaveFiles() = default;

  virtual bool Exists(const std::string& path);
  // These throw a std::runtime_error when they fail. A file that isn't there reads as none.
  virtual std::optional<std::string> Read(const std::string& path);
  virtual void Write(const std::string& path, const std::string& bytes);
  virtual void Flush(const std::string& path);  // also a folder: its names reach the disk
  virtual void Rename(const std::string& from, const std::string& to);
  // Its second name leads to the content even when the first gets another one. The content isn't read.
  virtual void Link(const std::string& path, const std::string& secondName);
  virtual void MakeFolder(const std::string& path);

  // Gives the file this content at once: whoever looks finds the old or the new one, never half of it.
  void Replace(const std::string& path, const std::string& bytes);

  static SaveFiles& Get();
  // For tests; none brings the real files back.
  static void Use(SaveFiles* files);
};

std::string FolderOf(const std::string& path);

}  // namespace game
