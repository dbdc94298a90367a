/*
 * Fills the line with the level's chapter and number and lets it close after DURATION.
 */
#include "ui/screens/unlocks/UnlockNormalModeTipView.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(UnlockNormalModeTipView)

void UnlockNormalModeTipView::Init() {
  CloseAfter(DURATION);
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(UIParameters().Level);
  // A level without a record gives 0 and 0, so the line still appears.
  const Int2 number = level ? level->ChapterAndLevel : Int2{};
  SetUsingFont(m_content).SetText(I18NVM::TextOf("Unlock_Normal_Mode_Tips2", number.x, number.y));
}

}  // namespace game
