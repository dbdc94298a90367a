#pragma once

#include <map>
#include <set>
#include <stdexcept>

#include "savedata/ArchiveWriter.h"
#include "savedata/GameData.h"
#include "savedata/SaveFiles.h"

namespace game {

// A file as another version of the game has written it.
inline std::string ArchiveOf(const GameData& data, int majorVersion, int minorVersion) {
  std::string bytes("\x00\x26\xC6\xB7\x00\x00\x27\x10", 8);
  for (const char byte : WriteArchive(TypeOf<GameData>(), &data, majorVersion, minorVersion))
    bytes += static_cast<char>(byte ^ 0x5A);
  return bytes;
}

// The files of a device, in memory. The power can be cut at any operation: it and all later ones fail, and
// the operation itself may be half done.
class PretendFiles : public SaveFiles {
 public:
  std::map<std::string, std::string> files;
  int cutAt = -1;  // the number of the operation that the power fails in
  int operations = 0;
  bool isFull = false;               // nothing can be written
  std::set<std::string> unreadable;  // the disk has lost these files' content

  bool Exists(const std::string& path) override { return files.contains(path); }
  std::optional<std::string> Read(const std::string& path) override {
    if (!Exists(path)) return std::nullopt;
    if (unreadable.contains(path)) throw std::runtime_error("the disk is broken");
    return files[path];
  }
  void Write(const std::string& path, const std::string& bytes) override {
    if (isFull) throw std::runtime_error("the disk is full");
    if (PowerFails()) files[path] = bytes.substr(0, bytes.size() / 2);
    Check();
    files[path] = bytes;
  }
  void Flush(const std::string&) override {
    PowerFails();
    Check();
  }
  void Rename(const std::string& from, const std::string& to) override {
    PowerFails();
    Check();
    files[to] = files.at(from);
    files.erase(from);
  }
  void Link(const std::string& path, const std::string& secondName) override {
    PowerFails();
    Check();
    files[secondName] = files.at(path);
  }
  void MakeFolder(const std::string&) override {}
  void Restart() {
    cutAt = -1;
    operations = 0;
  }
  bool IsCut() const { return cutAt >= 0 && operations > cutAt; }

 private:
  bool PowerFails() { return operations++ == cutAt; }
  void Check() const {
    if (IsCut()) throw std::runtime_error("the power is out");
  }
};

}  // namespace game
