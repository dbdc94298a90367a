/*
 * Gathers what the recast and break-up displays of one trap need. UpdateInfo takes the trap, fills
 * in levels, requirements and item IDs, and ends in UpdateProperties, which can also run alone to
 * count the player's holdings again.
 */
#include "traplab/TrapSkillOperationInfoVM.h"

#include "config/ROIGlobalConfig.h"
#include "config/TrapGrowthTables.h"
#include "savedata/GameDataTool.h"
#include "traplab/GrowthRules.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/UISpriteResources.h"
#include "ui/ingame/trapinfo/TrapEnhanceInfoVM.h"

namespace game {

REGISTER_CLASS(TrapSkillOperationInfoVM)

void TrapSkillOperationInfoVM::UpdateInfo(std::shared_ptr<const TrapinfoConfigBase> trapInfo) {
  constexpr int kUnreachable = 99999;
  if (!trapInfo) return;
  const auto& growth = TrapEnhanceGlobalSetting::Get();
  const auto& economy = ROIGlobalConfig::Get();
  m_trapID = trapInfo->BaseInfo.ID;
  Level = GameDataTool::GetTrapLevel(m_trapID);
  LvBg = TrapEnhanceInfoVM::LevelPlateOf(m_trapID);
  RequireLowRecast = growth.ResetStoneLowRequire;
  RequireHighRecast = growth.ResetStoneHighRequire;
  LMatID = economy.ResetStoneLow;
  RMatID = economy.ResetStoneHigh;
  LockItemID = economy.CoinItemID;
  MatIcon = UISpriteResources::LoadSprite("Prop", "breakStone");
  // A fully broken-up trap has no next slot to ask the rules about; its requirement becomes 99999,
  // so that ordinary holdings stay below it.
  RequireBreakupTool = GameDataTool::CheckIsMaxBreakLevel(m_trapID)
                           ? kUnreachable
                           : GrowthRules::ToolsForSlot(GameDataTool::GetTrapBreakUpLevel(m_trapID));
  UpdateProperties();
}

void TrapSkillOperationInfoVM::UpdateProperties() {
  // Before the first UpdateInfo the ID is 0 and there is nothing to count.
  if (m_trapID <= 0) return;
  if (LMatID < 1 || RMatID < 1) return Log::Error("Enhance MatID Wrong");
  HoldingLowRecast = GameDataTool::GetROIItemCount(LMatID);
  HoldingHighRecast = GameDataTool::GetROIItemCount(RMatID);
  HoldingBreakupTool = GameDataTool::GetTrapBreakUpToolCount(m_trapID);
}

}  // namespace game
