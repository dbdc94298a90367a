/*
 * Works out which resources a scene needs and changes the asset cache by the difference only.
 * LoadImpl runs SceneResourceLoading, which asks the virtual GetRequireResourceNames for the
 * names, has the registry turn them into addresses, and compares these with the set left by the
 * scene before.
 */
#include "startup/scenes/ASceneProcessItem.h"

#include "core/assets/AssetsManager.h"
#include "startup/scenes/SceneResourcesRegistry.h"

namespace game {

Routine ASceneProcessItem::Pause() { co_await NextFrame(); }

Routine ASceneProcessItem::LoadImpl() {
  co_await SceneResourceLoading([this](float progress) { SetProgress(progress); });
}

std::vector<std::string> ASceneProcessItem::GetRequireResourceNames() const {
  const auto& registry = SceneResourcesRegistry::Instance();
  std::vector<std::string> names;
  const auto add = [&names](const std::vector<std::string>& more) {
    names.insert(names.end(), more.begin(), more.end());
  };
  if (m_sceneIndex == SceneIndex::MainScene) add(registry.m_MainSceneResources);
  if (m_sceneIndex == SceneIndex::LevelSelecting) add(registry.m_LevelSelectResources);
  // Scene indexes count from 0 and levels from 1, so index 4 takes the list of level 5.
  if (m_sceneIndex >= 0) {
    add(registry.GetLevelList(m_sceneIndex + 1));
    add(registry.m_LevelCommonResources);
  }
  add(registry.m_CommonResources);
  return names;
}

Routine ASceneProcessItem::SceneResourceLoading(ProgressCallback progress) {
  std::set<std::string>& current = *CurrentSceneResource;
  std::set<std::string> wanted;
  for (const std::string& name : SceneResourcesRegistry::Addresses(GetRequireResourceNames()))
    wanted.insert(name);
  AssetsManager::Keys gone, missing;
  // Both sets are sorted, as set_difference needs. From {a, b} to {b, c}, a is unloaded, c is
  // loaded and b stays.
  std::set_difference(current.begin(), current.end(), wanted.begin(), wanted.end(), std::back_inserter(gone));
  std::set_difference(wanted.begin(), wanted.end(), current.begin(), current.end(),
                      std::back_inserter(missing));
  // Only after both differences, which need the old content.
  current = wanted;

  auto& assets = AssetsManager::Instance();
  if (!gone.empty()) assets.UnloadAssetFromCacheAsync<Asset>(gone);
  // A subclass with a weight of 0.8 stands at 0.4 when half is loaded.
  co_await assets.LoadAssetsToCacheCoroutine<Asset>(
      missing, [this, progress](float part) { progress(part * LoadingRegistryResourceWeight()); });
}

}  // namespace game
