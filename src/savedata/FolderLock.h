#pragma once

#include <string>

namespace game {

// Holds a data folder for one running game: of two, the last to save would undo what the other has earned.
class FolderLock {
 public:
  // Throws std::runtime_error while another one holds it.
  explicit FolderLock(const std::string& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

 private:
  int m_file = -1;  // none where files can't be locked
};

}  // namespace game
