/*
 * Answers for newer content through a substitute given to Use(), which isn't owned here and must
 * outlive its use, or else through a default.
 */
#include "startup/RemoteContent.h"

namespace game {

namespace {
RemoteContent* g_content = nullptr;
}

RemoteContent& RemoteContent::Get() {
  static RemoteContent none;
  return g_content ? *g_content : none;
}
void RemoteContent::Use(RemoteContent* content) { g_content = content; }

// Empty lists mean success with nothing to do.
Task<std::optional<RemoteContent::Names>> RemoteContent::CheckForCatalogueUpdates() { co_return Names(); }
Task<std::optional<RemoteContent::Names>> RemoteContent::UpdateCatalogues(Names) { co_return Names(); }
Task<std::optional<int64_t>> RemoteContent::GetDownloadSize(Names) { co_return 0; }
Task<bool> RemoteContent::Download(Names, std::function<void(float)>) { co_return true; }

}  // namespace game
