#include "savedata/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <stdexcept>

#include "savedata/SaveFiles.h"

namespace game {

FolderLock::FolderLock(const std::string& folder) {
  try {
    SaveFiles().MakeFolder(folder);
  } catch (const std::exception&) {
    // Whoever saves tells it.
  }
  m_file = open((folder + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
  if (m_file < 0 || flock(m_file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
  close(m_file);
  throw std::runtime_error("The game is already running with the progress in " + folder +
                           ". Two at once would lose some of it.");
}

// The system lets go of it also when the game is killed.
FolderLock::~FolderLock() {
  if (m_file >= 0) close(m_file);
}

}  // namespace game
