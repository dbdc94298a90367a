/*
 * Works out the menu's flags from saved progress: most features wait until a configured level has
 * been passed, while the trap lab is simply on. The flags are a snapshot, so RefreBtnState must
 * run again after progress changes.
 */
#include "ui/screens/MenuStateVM.h"

#include "config/FeatureTables.h"
#include "savedata/GameDataTool.h"

namespace game {

REGISTER_CLASS(MenuStateVM)

void MenuStateVM::RefreBtnState() {
  const FunctionStartSetting& levels = FunctionStartSetting::Get();
  const auto isPassed = [](int level) { return GameDataTool::IsLevelPassed(level, false); };
  TrapLabUnlock = true;
  CandyRewardUnlock = isPassed(levels.CandyRewardUnlockLevel);
  PiggyUnlock = isPassed(levels.PiggyUnlockLevel);
  TurnTableUnlock = isPassed(levels.TurnTableUnlockLevel);
  ChallengeUnlock = isPassed(levels.ChallengeUnlockLevel);
  ShowNewPlayerRewards =
      isPassed(levels.NewPlayerRewardsUnlockLevel) && GameDataTool::HasGetAllNewPlayerRewards();
}

}  // namespace game
