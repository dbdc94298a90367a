/*
 * Shows two candy totals through a view model: the texts are bound once, and each Init reads the
 * numbers again, which the bindings pass on.
 */
#include "ui/ingame/hud/CandyCountView.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(CandyInfoVM)
REGISTER_CLASS(CandyCountView)

void CandyInfoVM::InitProperties() {
  TotalCandy = LevelInfoTableExtension::GetTotalCandy(CfgManager::GetTable<LevelInfoTable>());
  CurrentCandy = GameDataTool::GetTotalCandyCount();
}

void CandyCountView::InitOnce() {
  BindValueFrom(m_now, m_VM->CurrentCandy);
  BindValueFrom(m_max, m_VM->TotalCandy);
}

}  // namespace game
