// A player who is logged in and has the Pop-up Pins to grow.
#pragma once

#include "config/CfgManager.h"
#include "config/TrapGrowthTables.h"
#include "tests/shop/ShopStage.h"
#include "tests/ui/screens/Screens.h"
#include "traplab/GrowthRules.h"
#include "traplab/LabOverview.h"

namespace game {

struct LabStage : ShopStage {
  static constexpr int kPins = 1, kTools = 5101, kLowStone = 5009, kHighStone = 5010;

  LabStage() {
    std::vector<TrapEnhanceMatNumRequire> costs;
    for (const int nuts : {8, 11, 15, 20, 25, 30, 35, 41, 48, 55, 62, 69, 77, 86, 95, 104})
      costs.push_back({static_cast<int>(costs.size()) + 1, nuts});
    CfgManager::Instance().Store<TrapEnhanceMatNumRequireTable>(costs);
  }

  // An empty list leaves the skills untouched; it doesn't remove those the trap already has.
  static void Grow(int level, const std::vector<int>& skills = {}) {
    GameDataTool::SetTrapLevel(kPins, level);
    for (const int skill : skills) GameDataTool::SetTrapAdditionalPower(kPins, skill);
  }
  static std::vector<int> Skills() { return GameDataTool::GetTrapAdditionalPower(kPins); }
  static int Tools() { return GameDataTool::GetTrapBreakUpToolCount(kPins); }
  static int LevelOf(const char* property) { return GameDataTool::GetTrapPropertyLevel(kPins, property); }
  // Only the first so many skills can be drawn.
  static void LimitSkills(int count) {
    std::vector<AdditionalPowerInfo> skills;
    // Copies each row and changes only its weight, so the skills that can't be drawn are still in
    // the table. With a count of 2, skills 1 and 2 weigh 10 each and the others 0. The new table
    // is stored after the loop, which still reads the old one.
    for (const AdditionalPowerInfo& skill : CfgManager::GetTable<AdditionalPowerInfoTable>())
      skills.emplace_back(skill).Weight = skill.ID <= count ? 10 : 0;
    CfgManager::Instance().Store<AdditionalPowerInfoTable>(skills);
  }

  // "TrapInfoInTrapLab" or "TrapEnhancePanel".
  void OpenPage(const char* page, bool isGoBreak = false) {
    UIManager::OpenView(page, LabPageParams{.trapIndex2ID = {kPins}, .isGoBreak = isGoBreak});
    Run(0.1);
  }
  void Use(std::string_view view, std::string_view path, size_t which = 0) {
    Screens::Press(view, path, which);
    // Gives the page time to react, so a test can check the outcome right after the call.
    Run(0.3);
  }
};

}  // namespace game
