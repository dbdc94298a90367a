/*
 * Loads assets by address into the shared cache, and groups of them into a map of the manager's
 * own; shared pointers in both keep them loaded. The templates in the header turn their type into
 * a Kind and call the untyped functions here. Loads may overlap, because other work runs while one
 * of them waits. The functions that unload drop the entries first and then let the engine release
 * what is no longer used. Making objects from templates goes past the cache and asks the engine
 * directly.
 */
#include "core/assets/AssetsManager.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Scene.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace game {

namespace {
// The keys already reported. A reset of the world empties it, so that they can be reported again
// afterwards.
std::set<std::string> g_missing;
AT_START(World::OnReset([] { g_missing.clear(); }));

// Such as one that a table misspells: once, since it may be asked for in each frame.
void TellMissing(const std::string& key) {
  if (g_missing.insert(key).second) Log::Error("There is no asset '{0}'", key);
}
}  // namespace

bool AssetsManager::CheckCache(const std::string& key) const {
  // A group is found under its joined key, as GroupKey makes it: "A-B" for the keys A and B.
  return CachedAssets().Contains(key) || m_groups.contains(key);
}

void AssetsManager::LoadNow(const std::string& key, Kind kind) {
  if (CachedAssets().Contains(key)) return;
  const std::shared_ptr<Asset> asset = Assets::LoadAny(key);
  // Only an asset of the wanted type is kept. GetAsset looks the key up afterwards and so finds
  // none if this line stored nothing.
  if (asset && kind.is(*asset)) CachedAssets()[key] = asset;
}

Task<bool> AssetsManager::Load(std::string key, Kind kind) {
  if (CachedAssets().Contains(key)) co_return true;
  const std::shared_ptr<Asset> asset = co_await Assets::LoadAnyAsync(key);
  if (!asset || !kind.is(*asset)) co_return false;
  // Another load of the same key may have been faster: its asset stays.
  if (!CachedAssets().Contains(key)) CachedAssets()[key] = asset;
  co_return true;
}

// Waits for the one slot before it loads, so loads started this way never overlap each other.
// Those started through Load don't wait for it.
Task<bool> AssetsManager::LoadInTurn(std::string key, Kind kind) {
  co_await m_turn.Enter();
  // The key is copied and not moved, since TellMissing still needs it below.
  const Task<bool> load = Load(key, kind);
  // An exception is held back until the turn is given up. If it left the function at once, Leave
  // would be skipped and the loads waiting behind this one would never get their turn.
  std::exception_ptr error;
  bool isLoaded = false;
  try {
    isLoaded = co_await load;
  } catch (...) {
    error = std::current_exception();
  }
  m_turn.Leave();
  if (error) std::rethrow_exception(error);
  if (!isLoaded) TellMissing(key);
  co_return isLoaded;
}

void AssetsManager::UnloadAssetFromCache(const std::string& key) {
  if (CachedAssets().Remove(key)) Assets::UnloadUnused();
}

Task<bool> AssetsManager::LoadAll(Keys keys, Kind kind, Progress progress) {
  std::vector<AssetLocation> locations;
  // canBe sorts out locations by the class of their asset, before anything is loaded.
  if (!Assets::Locate(keys, locations, kind.canBe)) co_return false;
  // The loop below reports nothing when there are no locations, so the end is told here.
  if (locations.empty() && progress) progress(1);
  for (size_t i = 0; i < locations.size(); ++i) {
    // A load that fails doesn't stop the others and still counts as progress: four locations
    // report 0.25, 0.5, 0.75 and 1.
    co_await Load(locations[i].address, kind);
    if (progress) progress(static_cast<float>(i + 1) / static_cast<float>(locations.size()));
  }
  co_return true;
}

// Looks once a frame whether the task is done, and ends without waiting when it already is. The
// task's result isn't passed on.
Routine AssetsManager::WaitFor(Task<bool> load) {
  while (!load.IsDone()) co_await NextFrame();
}

void AssetsManager::UnloadAll(const Keys& keys, Kind kind) {
  std::vector<AssetLocation> locations;
  Assets::Locate(keys, locations, kind.canBe);
  // The keys are resolved anew, so this also removes assets that were loaded one by one, if the
  // keys name them.
  for (const AssetLocation& location : locations) CachedAssets().Remove(location.address);
  Assets::UnloadUnused();
}

// Joins the keys in the given order: {"Traps", "Saws"} becomes "Traps-Saws". Loading, finding and
// unloading a group must all go through here to meet the same entry.
std::string AssetsManager::GroupKey(const Keys& keys) {
  std::string joined;
  for (const std::string& key : keys) joined += (joined.empty() ? "" : "-") + key;
  return joined;
}

Task<bool> AssetsManager::LoadGroup(Keys keys, Kind kind) {
  const std::string groupKey = GroupKey(keys);
  if (m_groups.contains(groupKey)) co_return true;
  std::vector<AssetLocation> locations;
  if (!Assets::Locate(keys, locations, kind.canBe)) co_return false;
  // Filled here and stored only when complete, so that a failure halfway leaves no partial group
  // in the map. The type of the loaded assets isn't checked here but when the group is read, by
  // AddIfKind.
  Group group;
  for (const AssetLocation& location : locations) {
    const std::shared_ptr<Asset> asset = co_await Assets::LoadAnyAsync(location.address);
    if (!asset) co_return false;
    group.push_back(asset);
  }
  m_groups[groupKey] = std::move(group);
  co_return true;
}

void AssetsManager::UnloadAssetsGroupFromCache(const Keys& keys) {
  if (m_groups.erase(GroupKey(keys))) Assets::UnloadUnused();
}

void AssetsManager::UnloadAllAssetsFromCache() {
  CachedAssets().clear();
  m_groups.clear();
  Assets::UnloadUnused();
}

namespace {

// Hands over what make has made of the template, unless the parent it was for is gone.
Task<> Instantiate(std::string key, std::function<SceneObject*(const ObjectTemplate&)> make,
                   std::function<void(SceneObject*)> callback) {
  const std::shared_ptr<ObjectTemplate> source = co_await Assets::LoadAsync<ObjectTemplate>(key);
  if (!source) TellMissing(key);
  SceneObject* object = source ? make(*source) : nullptr;
  // Called with null too when nothing was made, so a caller that waits for the object hears of the
  // end in that case as well.
  if (callback) callback(object);
}

}  // namespace

void AssetsManager::InstantiateAsync(std::string key, std::function<void(SceneObject*)> callback) {
  Instantiate(
      std::move(key), [](const ObjectTemplate& source) { return &source.Copy(); }, std::move(callback));
}

void AssetsManager::InstantiateAsync(std::string key, Vec3 position, Quat rotation,
                                     std::function<void(SceneObject*)> callback, Transform* parent) {
  // Whether there was a parent is remembered apart, since a Ref whose object is gone looks like
  // one that never had any. With no parent given, the copy is made without one; with a parent that
  // went away during the load, nothing is made.
  const auto make = [position, rotation, hasParent = parent != nullptr,
                     parent = Ref(parent)](const ObjectTemplate& source) -> SceneObject* {
    if (hasParent && !parent) return nullptr;
    return &source.Copy(position, rotation, parent);
  };
  Instantiate(std::move(key), make, std::move(callback));
}

void AssetsManager::DestroyGameobject(SceneObject* object) {
  if (!object || !object->IsAlive()) return;
  object->SetActive(false);
  Destroy(object);
}

Routine AssetsManager::LoadSceneAsync(std::string sceneName, bool activateOnLoad, Progress progress,
                                      std::function<void(std::shared_ptr<Scene>)> result) {
  // The loader writes this number and the loop below reads it. Shared ownership keeps it valid for
  // as long as either side holds it.
  const auto share = std::make_shared<float>(0.0f);
  const Task<std::shared_ptr<Scene>> load =
      Scene::Load(std::move(sceneName), [share](float p) { *share = p; });
  while (!load.IsDone()) {
    if (progress) progress(*share);
    co_await NextFrame();
  }
  const std::shared_ptr<Scene> scene = load.Result();
  if (scene && activateOnLoad) scene->Activate();
  if (scene && result) result(scene);
  // Told last, after the scene has been activated and handed over.
  if (progress) progress(1);
}

}  // namespace game
