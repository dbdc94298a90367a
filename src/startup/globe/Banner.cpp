/*
 * Handles clicks on the globe: a banner announces its level with an event, and the smash entry
 * asks LevelSelector to switch the mode. In hard mode a banner first compares the player's candies
 * with what its chapter needs, and shows a tip if there are too few.
 */
#include "startup/globe/Banner.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/EventManager_.h"
#include "core/events/UIEvent.h"
#include "engine/scene/SceneObject.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "startup/globe/LevelSelector.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/levels/LevelDetailInfoVM.h"

namespace game {

REGISTER_CLASS(Banner)
REGISTER_CLASS(SmashEntry)

void Banner::Click() {
  if (m_levelIndex < 0 || !UIManager::CheckIsUIInputActive()) return;
  if (LevelManager::Instance().CurrentLevelMode == LevelMode::Hard) {
    // Records count from 1 and m_levelIndex from 0, so index 4 reads record 5. A missing record
    // needs no candies.
    const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(m_levelIndex + 1);
    const int needed = level ? SmashCandyOf(level->ChapterAndLevel.x) : 0;
    if (GameDataTool::GetTotalCandyCount() < needed)
      return UIUtilities::ShowTipText(I18NVM::TextOf("SmashUnlockCandyNotEnough", needed));
  }
  EventManager_::Instance().DispatchEvent(UIEvent::SelectLevel{.levelID = m_levelIndex});
}

void SmashEntry::Click() {
  // The callback may run after the entry is gone, so it holds a Ref and checks it.
  LevelSelector::Instance().SwitchModeAt(GetTransform(), [entry = Ref(&GetTransform())] {
    if (!entry) return;
    StopTween(*entry, TweenValue::Scale);
    DoScale(*entry, entry->LocalScale() * 1.4f, 0.2f).SetIsUnscaleTime(true).SetCustomCurve("UI_Pingpong");
  });
}

}  // namespace game
