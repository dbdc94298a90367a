/*
 * Brings up the prototype's scene without a loading process or its screen. Load() reads the tables
 * through the same item that the game uses, caches the shared resources, starts a smaller set of
 * managers and opens the menu. The steps build on each other, so the menu comes last.
 */
#include "startup/ResourceLoader.h"

#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "editor/prototype/model/TileManager.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/EasyTween.h"
#include "savedata/DataTypeBinder.h"
#include "savedata/GameDataTool.h"
#include "startup/GameEntryItems.h"
#include "startup/scenes/SceneResourcesRegistry.h"
#include "story/cameras/CameraController.h"
#include "ui/SettingInfoVM.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/binding/ViewModelManager.h"

namespace game::prototype {

REGISTER_CLASS(ResourceLoader)

namespace {

void StartPrototypeServices() {
  DataArchiveTypesChangedHistory::Init();
  GameDataTool::Init();  // for the player's settings
  ViewModelManager::RegisterViewModel<I18NVM>();
  ViewModelManager::RegisterViewModel<SettingInfoVM>();
  UIManager::Init();
  TimeManager::Instance().Init();
  CameraController::Instance().Init();
  // Follows Init() directly, because no change of scene runs here that would set the camera stack.
  CameraController::Instance().SetCameraStack();
  AudioManager::Instance().Init();
  EasyTween::Instance().Init();
}

}  // namespace

Routine ResourceLoader::Load() {
  // Used on its own, outside any list of items. It is a local of the routine, so it lives until
  // its load is done.
  LoadCfg tables;
  co_await tables.Load();
  const auto& registry = SceneResourcesRegistry::Instance();
  co_await AssetsManager::Instance().LoadAssetsToCacheCoroutine<Asset>(registry.m_LevelCommonResources);
  co_await AssetsManager::Instance().LoadAssetsToCacheCoroutine<Asset>(registry.m_CommonResources);
  StartPrototypeServices();
  TileManager::Instance().Init();
  UIManager::OpenView(UIViewName::EditorMainMenu);
}

}  // namespace game::prototype
