/*
 * Loads what a level needs beyond the registry's resources, and starts the level's logic around
 * the moment its scene is shown. The story item does the common work: it finds the scene name,
 * loads the data of all stages ahead and tells LevelManager about entering and leaving. Lessons
 * and challenges reuse its loading but look their names up in registries of their own, and set
 * their logic after the scene is shown. The editor's item shares only the base class.
 */
#include "startup/scenes/LevelSceneItems.h"

#include <stdexcept>

#include "challenge/DareLevelLogic.h"
#include "challenge/DareManager.h"
#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/LevelRegistry.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "editor/TerrainEditManager.h"
#include "editor/TipManager.h"
#include "enemies/corpses/CorpsePieceLoader.h"
#include "engine/base/Log.h"
#include "fx/effects/EffectManager.h"
#include "level/LevelManager.h"
#include "startup/scenes/SceneResourcesRegistry.h"
#include "tutorial/TutorialLevelLogic.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

namespace game {

// Story levels

std::string LevelSceneProcessItem::GetSceneName(int sceneIndex) {
  // Story levels lie below SceneIndex::Tutorial. Other indexes give an empty name, which the
  // constructor refuses.
  if (sceneIndex < 0 || sceneIndex >= SceneIndex::Tutorial) return {};
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(sceneIndex + 1);
  // Index 0 is level 1. A level without a record, or without a scene of its own, plays in the
  // default scene.
  return level && level->hasSceneResources ? LevelRegistry::Instance().GetLevel(sceneIndex + 1)
                                           : LevelRegistry::GetDefaultLevelScene();
}

LevelSceneProcessItem::LevelSceneProcessItem(int sceneIndex, std::string sceneName, SceneResources resources)
    : ASceneProcessItem(sceneIndex, std::move(sceneName), std::move(resources)) {
  // The subclasses pass through here too, so a registry that returns an empty name for a lesson or
  // challenge also ends in this exception.
  if (SceneName().empty()) throw std::invalid_argument(Format("Scene index: {0} is not valid.", sceneIndex));
}

std::set<int> LevelSceneProcessItem::GetEnemyList(int levelID) const {
  auto& levels = LevelManager::Instance();
  return levels.GetEnemyList(levelID, levels.CurrentLevelMode);
}

Routine LevelSceneProcessItem::SceneResourceLoading(ProgressCallback progress) {
  // Brings the progress up to the item's weight, 0.8. The steps below go on from there.
  co_await ASceneProcessItem::SceneResourceLoading(progress);

  // Of the level and all its later stages. A chain that leads nowhere or in a circle ends there.
  AssetsManager::Keys keys;
  std::set<int> stages, enemies;
  const auto levels = CfgManager::GetTable<LevelInfoTable>();
  const LevelInfo* level = levels.GetRecord(SceneIndex() + 1);
  // insert reports false for a stage that is already in the set. With 5 leading to 6 and 6 back to
  // 5, the loop takes 5 and 6 and stops.
  while (level && stages.insert(level->ID).second) {
    keys.push_back(Format("TerrainData/Level{0}.csv", level->ID));
    keys.push_back(Format("AVG/Level{0}.asset", level->ID));
    try {
      // Stages often share enemies, and the set keeps each number once. The call is virtual: a
      // challenge answers with its own list for every stage.
      enemies.merge(GetEnemyList(level->ID));
    } catch (const std::exception& error) {
      // Only the loading ahead of this stage's enemies is given up. Its files are in the keys
      // already, and the chain goes on.
      Log::Error("The enemies of level {0} aren't loaded ahead: {1}", level->ID, error.what());
    }
    level = levels.GetRecord(level->NextStageID);
  }
  co_await AssetsManager::Instance().LoadAssetsToCacheCoroutine<TextAsset>(keys);
  progress(0.9f);
  co_await EffectManager::Preload();
  progress(0.95f);
  // Goes last, as it needs the enemies of the whole chain.
  co_await CorpsePieceLoader::Preload(enemies);
}

Routine LevelSceneProcessItem::Exit_BeforeLoadingPanel() {
  LevelManager::Instance().OnExit();
  co_await NextFrame();
}

Routine LevelSceneProcessItem::Enter_BeforeShowScene() {
  LevelManager::Instance().OnEnter();
  co_await NextFrame();
}

// Lessons

TutorialLevelSceneProcessItem::TutorialLevelSceneProcessItem(int sceneIndex, SceneResources resources)
    : LevelSceneProcessItem(sceneIndex,
                            TutorialLevelRegistry::Instance().GetLevel(sceneIndex - SceneIndex::Tutorial),
                            std::move(resources)) {}

Routine TutorialLevelSceneProcessItem::Enter_BeforeShowScene() {
  // Opened before the scene is shown, so that the comic covers it from the start. The handle lets
  // the next step wait for the end.
  m_comics = UIManager::OpenView(UIViewName::OpeningComicsPanel);
  co_await NextFrame();
}

Routine TutorialLevelSceneProcessItem::Enter_AfterShowScene() {
  while (m_comics.IsOpen()) co_await NextFrame();
  // The player may have left in the middle of the comic.
  if (SceneManager::Instance().SceneIndex() != SceneIndex()) co_return;
  // Set only now, so the lesson doesn't run behind the comic. Its number is the index plus 1, as
  // for story levels.
  LevelManager::Instance().SetTutorialLogic(std::make_unique<TutorialLevelLogic>(SceneIndex() + 1));
}

// Challenges

DareLevelSceneProcessItem::DareLevelSceneProcessItem(int sceneIndex, SceneResources resources)
    : LevelSceneProcessItem(sceneIndex, DareLevelRegistry::Instance().GetLevel(sceneIndex - SceneIndex::Dare),
                            std::move(resources)) {}

// The level's number plays no part: DareManager knows the enemies of the current challenge.
std::set<int> DareLevelSceneProcessItem::GetEnemyList(int) const {
  return DareManager::Instance().GetEnemyList();
}

Routine DareLevelSceneProcessItem::Enter_AfterShowScene() {
  co_await NextFrame();
  LevelManager::Instance().SetDareLogic(std::make_unique<DareLevelLogic>());
}

// The editor

std::vector<std::string> LevelEditorSceneProcessItem::GetRequireResourceNames() const {
  // Replaces the base list, so nothing is added for a scene index or a single level.
  const auto& registry = SceneResourcesRegistry::Instance();
  std::vector<std::string> names = registry.m_LevelCommonResources;
  names.insert(names.end(), registry.m_CommonResources.begin(), registry.m_CommonResources.end());
  return names;
}

Routine LevelEditorSceneProcessItem::Enter_BeforeShowScene() {
  TerrainEditManager::Instance().Init();
  co_await NextFrame();
}

Routine LevelEditorSceneProcessItem::Enter_AfterShowScene() {
  TipManager::Tell("Editor_Ready");
  co_await NextFrame();
}

}  // namespace game
