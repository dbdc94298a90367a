// Where newer content can be had. Content comes with the program so far: there is nothing newer, unless
// somebody else is in its place.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/Game.h"
#include "engine/scene/Task.h"

namespace game {

class RemoteContent {
 public:
  using Names = std::vector<std::string>;
  virtual ~RemoteContent() = default;

  static RemoteContent& Get();
  // None: the game's own again.
  static void Use(RemoteContent* content);

  // These answer none when they fail.

  // The catalogues that have changed.
  virtual Task<std::optional<Names>> CheckForCatalogueUpdates();
  // Takes them over, and gives the keys of all they list.
  virtual Task<std::optional<Names>> UpdateCatalogues(Names catalogues);
  // In bytes, of what isn't here yet.
  virtual Task<std::optional<int64_t>> GetDownloadSize(Names keys);
  virtual Task<bool> Download(Names keys, std::function<void(float)> progress);
};

}  // namespace game
