// The game's door to its assets. What is loaded here stays until it is unloaded, whoever uses it, so that the
// game can take it at once by its address:
//
//   co_await assets.LoadAssetsToCacheAsync<ObjectTemplate>({"Traps"});     // addresses or labels
//   const auto saw = assets.GetAssetFromCache<ObjectTemplate>("Traps/Saw.prefab");
//
// A type narrows what is loaded and given out.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/TSingleton.h"
#include "core/assets/AssetCache.h"
#include "engine/base/Math.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Task.h"

namespace engine {
class Scene;
}

namespace game {

class AssetsManager : public TSingleton<AssetsManager> {
 public:
  using Keys = std::vector<std::string>;
  using Progress = std::function<void(float)>;

  // Whether the asset, or a group under that key, is loaded.
  bool CheckCache(const std::string& key) const;

  // None when it isn't loaded.
  template <class T>
  std::shared_ptr<T> GetAssetFromCache(const std::string& key) const {
    return FindCachedAsset<T>(key);
  }
  // Loads it when it isn't, and waits for that. None when there is no such T.
  template <class T>
  std::shared_ptr<T> GetAsset(const std::string& key) {
    LoadNow(key, KindOf<T>());
    return GetAssetFromCache<T>(key);
  }
  template <class T>
  Task<std::shared_ptr<T>> GetAssetFromCacheAsync(std::string key) {
    co_await LoadAssetToCacheAsync<T>(key);
    co_return GetAssetFromCache<T>(key);
  }

  // These tell whether it is loaded now. The second lets one load after the other, for loads during play.
  template <class T>
  Task<bool> LoadAssetToCacheAsync(std::string key) {
    return Load(std::move(key), KindOf<T>());
  }
  template <class T>
  Task<bool> LoadAssetToCacheAsync_s(std::string key) {
    return LoadInTurn(std::move(key), KindOf<T>());
  }
  void UnloadAssetFromCache(const std::string& key);

  // All that the addresses and labels name, one after the other. False when they name nothing; an asset that
  // can't be loaded is simply missing afterwards.
  template <class T>
  Task<bool> LoadAssetsToCacheAsync(Keys keys, Progress progress = nullptr) {
    return LoadAll(std::move(keys), KindOf<T>(), std::move(progress));
  }
  template <class T>
  Routine LoadAssetsToCacheCoroutine(Keys keys, Progress progress = nullptr) {
    return WaitFor(LoadAssetsToCacheAsync<T>(std::move(keys), std::move(progress)));
  }
  template <class T>
  void UnloadAssetFromCacheAsync(const Keys& keys) {
    UnloadAll(keys, KindOf<T>());
  }
  // Those whose address holds the text.
  template <class T>
  std::vector<std::shared_ptr<T>> GetFolderAssetsFromCache(std::string_view folder) const {
    std::vector<std::shared_ptr<T>> found;
    for (const auto& [address, asset] : CachedAssets())
      if (address.find(folder) != std::string::npos) AddIfKind(found, asset);
    return found;
  }

  // A group is loaded and unloaded as a whole. The keys in another order are another group.
  template <class T>
  Task<bool> LoadAssetsGroupToCacheAsync(Keys keys) {
    return LoadGroup(std::move(keys), KindOf<T>());
  }
  template <class T>
  Task<std::vector<std::shared_ptr<T>>> GetAssetsGroupFromCacheAsync(Keys keys) {
    co_await LoadAssetsGroupToCacheAsync<T>(keys);
    std::vector<std::shared_ptr<T>> found;
    // One that is missing now may be there later.
    if (const auto group = m_groups.find(GroupKey(keys)); group != m_groups.end())
      for (const auto& asset : group->second) AddIfKind(found, asset);
    co_return found;
  }
  void UnloadAssetsGroupFromCache(const Keys& keys);

  void UnloadAllAssetsFromCache();

  // Copies the object template into the scene and hands over the object, or none when there is no such
  // template.
  void InstantiateAsync(std::string key, std::function<void(SceneObject*)> callback);
  void InstantiateAsync(std::string key, Vec3 position, Quat rotation,
                        std::function<void(SceneObject*)> callback, Transform* parent = nullptr);
  void DestroyGameobject(SceneObject* object);

  // Replaces the scene, at once or when the one that is handed over is activated. The last progress is 1,
  // also when there is no such scene.
  Routine LoadSceneAsync(std::string sceneName, bool activateOnLoad, Progress progress,
                         std::function<void(std::shared_ptr<Scene>)> result);

 private:
  friend class TSingleton<AssetsManager>;
  AssetsManager() = default;

  using Group = std::vector<std::shared_ptr<Asset>>;
  // Tells assets of a type, before and after they are loaded.
  struct Kind {
    bool (*canBe)(const ClassInfo& assetClass);
    bool (*is)(const Asset& asset);
  };
  template <class T>
  static Kind KindOf() {
    return {&CanBe<T>, [](const Asset& asset) {
              if constexpr (std::is_same_v<T, Asset>)
                return true;
              else
                return dynamic_cast<const T*>(&asset) != nullptr;
            }};
  }
  template <class T>
  static void AddIfKind(std::vector<std::shared_ptr<T>>& list, const std::shared_ptr<Asset>& asset) {
    if (auto match = std::dynamic_pointer_cast<T>(asset)) list.push_back(std::move(match));
  }
  static std::string GroupKey(const Keys& keys);

  void LoadNow(const std::string& key, Kind kind);
  Task<bool> Load(std::string key, Kind kind);
  Task<bool> LoadInTurn(std::string key, Kind kind);
  Task<bool> LoadAll(Keys keys, Kind kind, Progress progress);
  Task<bool> LoadGroup(Keys keys, Kind kind);
  void UnloadAll(const Keys& keys, Kind kind);
  static Routine WaitFor(Task<bool> load);

  std::unordered_map<std::string, Group> m_groups;
  OneSlotSemaphore m_turn;
};

}  // namespace game
