/*
 * Turns a tap on a level's banner into a SelectLevel event, provided a level has been set and the
 * interface takes input. In the hard mode the player also needs enough candies for the level's
 * chapter, or a tip appears instead.
 */
#include "ui/screens/globe/Banner.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/EventManager_.h"
#include "core/events/ui/LevelSelecting.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/levels/LevelDetailInfoVM.h"

namespace game {

REGISTER_CLASS(Banner)

void Banner::Click() {
  if (m_levelIndex < 0 || !UIManager::CheckIsUIInputActive()) return;
  if (LevelManager::Instance().CurrentLevelMode == LevelMode::Hard) {
    // Records go by id, so index 200 looks up level 201.
    const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(m_levelIndex + 1);
    const int needed = level ? SmashCandyOf(level->ChapterAndLevel.x) : 0;
    if (GameDataTool::GetTotalCandyCount() < needed)
      return UIUtilities::ShowTipText(I18NVM::TextOf("SmashUnlockCandyNotEnough", needed));
  }
  // Despite its name, levelID carries the index here, the id - 1.
  EventManager_::Instance().DispatchEvent(UIEvent::SelectLevel{.levelID = m_levelIndex});
}

}  // namespace game
