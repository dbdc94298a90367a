#include "shop/StrengthHelper.h"

#include "config/CfgManager.h"
#include "config/ROIGlobalConfig.h"
#include "config/TrapGrowthTables.h"
#include "config/TrapTables.h"
#include "engine/base/Random.h"
#include "savedata/GameDataTool.h"

namespace game {

namespace {

int Draw(const std::vector<int>& ids) {
  return ids.empty() ? 0 : ids[static_cast<size_t>(Random::Range(0, static_cast<int>(ids.size())))];
}

constexpr int kFirstTool = 5100;

// Of the traps that the player can get.
std::vector<int> AllTools() {
  std::vector<int> tools;
  for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>()) {
    const bool canBeGot = !trap.IsCantGet || GameDataTool::IsHoldTrap(trap.ID);
    if (trap.IsDisplay && trap.Level == 1 && trap.IsRelease && canBeGot)
      tools.push_back(kFirstTool + trap.ID);
  }
  return tools;
}

std::vector<Int2> DrawCrystals(int num, const std::vector<int>& ids) {
  std::vector<Int2> drawn;
  for (int i = 0; i < num; ++i) {
    const int id = Draw(ids);
    const auto known = std::find_if(drawn.begin(), drawn.end(), [id](Int2 entry) { return entry.x == id; });
    if (known == drawn.end())
      drawn.push_back({id, 1});
    else
      ++known->y;
  }
  return drawn;
}

}  // namespace

int StrengthHelper::RandomOneBreakTool() { return Draw(AllTools()); }

int StrengthHelper::RandomOneOwnedBreakTool() {
  const int limit = TrapEnhanceGlobalSetting::Get().BreakToolTotalLimit;
  const std::vector<int> tools = AllTools();
  std::vector<int> useful;
  std::copy_if(tools.begin(), tools.end(), std::back_inserter(useful), [limit](int tool) {
    return GameDataTool::IsHoldTrap(tool - kFirstTool) &&
           GameDataTool::GetTrapBreakUpToolCountByToolID(tool) != limit;
  });
  return Draw(useful.empty() ? tools : useful);
}

std::vector<Int2> StrengthHelper::RandomMultipleLowCrystal(int num) {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  return DrawCrystals(num, {economy.GroundCrystalLow, economy.WallCrystalLow, economy.ReplaceCrystalLow});
}

std::vector<Int2> StrengthHelper::RandomMultipleHighCrystal(int num) {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  return DrawCrystals(num, {economy.GroundCrystalHigh, economy.WallCrystalHigh, economy.ReplaceCrystalHigh});
}

}  // namespace game
