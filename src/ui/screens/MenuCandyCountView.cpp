/*
 * Writes the player's candies against the sum for the level table, as in "12/90". The text is set
 * in Init and doesn't follow later changes.
 */
#include "ui/screens/MenuCandyCountView.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "engine/base/Text.h"
#include "engine/interface/Text.h"
#include "savedata/GameDataTool.h"

namespace game {

REGISTER_CLASS(MenuCandyCountView)

void MenuCandyCountView::Init() {
  const int all = LevelInfoTableExtension::GetTotalCandy(CfgManager::GetTable<LevelInfoTable>());
  m_value->SetText(Format("{0}/{1}", GameDataTool::GetTotalCandyCount(), all));
}

}  // namespace game
