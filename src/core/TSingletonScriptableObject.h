// A data asset of which there is one, loaded into the asset cache under its class's name:
//
//   class LevelRegistry : public TSingletonScriptableObject<LevelRegistry> { ... };
#pragma once

#include <stdexcept>

#include "core/assets/AssetCache.h"
#include "engine/base/Text.h"

namespace game {

template <class T>
class TSingletonScriptableObject : public DataAsset {
 public:
  static T& Instance() {
    std::shared_ptr<T> asset = s_instance.lock();
    if (!asset) s_instance = asset = FindCachedAsset<T>(ClassOf<T>().fullName);
    if (!asset)
      throw std::runtime_error(
          Format("[Base]: No data asset '{0}' was found. Create it first.", ClassOf<T>().fullName));
    return *asset;  // the cache keeps it
  }

 private:
  static inline std::weak_ptr<T> s_instance;
};

}  // namespace game
