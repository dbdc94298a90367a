/*
 * Extends the game's start-up for the level editor: the maps become one more loading item, then a
 * login is begun and, a frame later, terrain editing is prepared.
 */
#include "startup/LevelEditorEntryLoadingProcess.h"

#include "editor/TerrainEditManager.h"
#include "online/AccountManager.h"
#include "startup/GameEntryItems.h"

namespace game {

void LevelEditorEntryLoadingProcess::RegisterLoadingItems() {
  GameEntryLoadingProcess::RegisterLoadingItems();
  RegistryLoadingItem<LoadEditorResource>();
}

Routine LevelEditorEntryLoadingProcess::AfterLoadingPanelProcess() {
  co_await GameEntryLoadingProcess::AfterLoadingPanelProcess();
  AccountManager::Instance().FastLogin(false);  // the editor doesn't wait for it
  co_await NextFrame();
  TerrainEditManager::Instance().PreInit();
}

}  // namespace game
