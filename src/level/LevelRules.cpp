/*
 * Turns a level's outcome and settings into candies, grade, energy cost and what is on offer,
 * keeping no state of its own.
 */
#include "level/LevelRules.h"

#include "config/LevelTables.h"
#include "config/ROIGlobalConfig.h"
#include "savedata/GameDataTool.h"

namespace game {

// In Easy with a factor of 10, health 25 gives 2, 9 gives 1 and 0 gives 0. The factor must not be
// 0 there.
int LevelRules::Candies(LevelMode mode, int health, int candyFactor) {
  if (mode != LevelMode::Easy) return health < 1 ? 0 : kAllCandies;
  return health >= 1 && health < candyFactor ? 1 : health / candyFactor;
}

// Reaching a threshold is enough: a score equal to A earns that grade.
Grade LevelRules::GradeOf(const LevelInfo& stage, bool isWin, int score) {
  if (!isWin) return Grade::F;
  if (score < stage.C) return Grade::D;
  if (score < stage.B) return Grade::C;
  return score < stage.A ? Grade::B : Grade::A;
}

int LevelRules::EnergyCost(LevelMode mode) {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  return OfMode<int>(
      {economy.EasyLevelEnergyCost, economy.NormalLevelEnergyCost, economy.HardLevelEnergyCost}, mode);
}

bool LevelRules::IsFlawlessRunOffered() {
  const LevelInfo* last = LevelInfoTableExtension::ChapterFinalLevelInfo(1);
  return last && GameDataTool::GetLevelState(last->ID);
}

bool LevelRules::MayBringProps(const LevelInfo& level) {
  const LevelPassSetting* rules = LevelInfoTableExtension::GetPassSetting(level);
  // An empty list of props also means no.
  return rules && rules->PropEnable &&
         !std::ranges::all_of(ROIGlobalConfig::Get().PreSelectPropID, &GameDataTool::IsPropLocked);
}

}  // namespace game
