// The assets that are loaded, by address. The asset manager fills it.
#pragma once

#include <memory>
#include <string>

#include "core/Game.h"
#include "engine/assets/Asset.h"
#include "engine/base/OrderedMap.h"

namespace game {

using AssetCache = OrderedMap<std::string, std::shared_ptr<Asset>>;
AssetCache& CachedAssets();

// None when it isn't loaded or is no T.
template <class T>
std::shared_ptr<T> FindCachedAsset(const std::string& address) {
  const auto* asset = CachedAssets().Find(address);
  return asset ? std::dynamic_pointer_cast<T>(*asset) : nullptr;
}

}  // namespace game
