/*
 * Works out from the config tables and the saved levels whether a trap can grow. CanLevelUp joins
 * ownership, the top level, the stage limit and the material; CanGrow adds the break-up as a
 * second way.
 */
#include "savedata/TrapGrowth.h"

#include "config/CfgManager.h"
#include "config/ROIGlobalConfig.h"
#include "config/TrapGrowthTables.h"
#include "config/TrapUpgradeConfig.h"
#include "engine/assets/Assets.h"
#include "savedata/GameDataTool.h"

namespace game {

std::string TrapGrowth::LevelText(int level, const std::string& prefix) {
  const auto& growth = TrapEnhanceGlobalSetting::Get();
  // Levels count from 0, so level 0 reads "Lv.1"; the text for the top level comes without the
  // prefix.
  return level < growth.TrapMaxLevel ? prefix + ToText(level + 1) : growth.MaxLevelString;
}

int TrapGrowth::CostOfLevel(int level) {
  const auto* row = CfgManager::GetTable<TrapEnhanceMatNumRequireTable>().GetRecord(level);
  return row ? row->RequireMatNumber : 999999;
}

int TrapGrowth::HeldMaterial() {
  return GameDataTool::GetROIItemCount(ROIGlobalConfig::Get().EnhanceCommonItem);
}

bool TrapGrowth::IsAtStageLimit(int trapID, int level) {
  const std::vector<int>& limits = TrapEnhanceGlobalSetting::Get().StageLevelLimit;
  const auto stage = static_cast<size_t>(GameDataTool::GetTrapBreakUpLevel(trapID));
  // A stage beyond the list has no limit. If the list began with 5, a trap at stage 0 would be
  // held from level 5 on.
  return stage < limits.size() && level >= limits[stage];
}

bool TrapGrowth::CanLevelUp(int trapID) {
  const int level = GameDataTool::GetTrapLevel(trapID);
  // The price is looked up under the level to reach: a trap at level 3 pays the row of 4.
  return GameDataTool::HasTrap(trapID) && level < TrapEnhanceGlobalSetting::Get().TrapMaxLevel &&
         !IsAtStageLimit(trapID, level) && HeldMaterial() >= CostOfLevel(level + 1);
}

bool TrapGrowth::CanGrow(int trapID) {
  return CanLevelUp(trapID) || (GameDataTool::HasTrap(trapID) && GameDataTool::IsTrapCanBreak(trapID));
}

int TrapGrowth::PointsToPlace(int trapID) {
  // At level 5 with properties at 2 and 1, the room is 2, so of 4 free points 2 can be placed.
  // Without a config row the whole level counts as room.
  int room = GameDataTool::GetTrapLevel(trapID);
  const auto upgrades = Assets::Load<TrapUpgradeConfigTable>(TrapUpgradeConfigTable::kAddress);
  if (const TrapUpgradeConfig* config = upgrades ? upgrades->Get(trapID) : nullptr)
    for (const TrapUpgradeConfig::Property& property : config->Properties)
      room -= GameDataTool::GetTrapPropertyLevel(trapID, property.NameI18NKey);
  return std::clamp<int>(room, 0, GameDataTool::GetTrapEnhancePoint(trapID));
}

}  // namespace game
