/*
 * Holds the one cache that all callers share, made at the first call and emptied when the world
 * resets.
 */
#include "core/assets/AssetCache.h"

#include "engine/scene/World.h"

namespace game {

AssetCache& CachedAssets() {
  static AssetCache cache;
  // Static, so that the handler is registered once and not at each call. The lambda needs no
  // capture because the cache is static too.
  [[maybe_unused]] static const bool resets = World::OnReset([] { cache.clear(); });
  return cache;
}

}  // namespace game
