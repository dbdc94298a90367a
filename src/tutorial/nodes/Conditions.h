// What chains branch on.
#pragma once

#include "core/GameTypes.h"
#include "savedata/TutorialRecord.h"
#include "tutorial/TutorialNodeChain.h"

namespace game {
class TrapBase;
}

namespace game::TarnwickTutorial {

// Holds once an InterlockKeyAction has run.
class InterlockCondition : public ConditionBase {
 public:
  void Lock() { lock_ = true; }

 private:
  bool OnCondition() override { return lock_; }
  bool lock_ = false;
};

ConditionNode AlwaysSuccess();

// The player

ConditionNode CheckAccountHoldTrap(int trapID);
ConditionNode IsUsedProp(int propID);
ConditionNode IsUsedUpgrade();
// Unless it is just read, it is viewed from then on.
ConditionNode IsViewedTutorial(TutorialRecord tutorialType, bool isJustRead = false);

// The running level. Ranges include both ends.

ConditionNode IsGaming();
ConditionNode IsNextWaveAwaited();  // and may be called
ConditionNode IsMode(LevelMode mode);
ConditionNode IsReplayed();
ConditionNode FailTimesRange(Int2 range);
ConditionNode WinTimesRange(Int2 range);
ConditionNode PlayTimesRange(int min, int max);

// Traps and tiles

ConditionNode CheckHoldTrap(int trapID);
// At least so many stand.
ConditionNode CheckCreatedTrapCount(int count, int trapID, bool isContainUpgrade);
// Leaves the first such trap in trapNode.
ConditionNode CheckPlacedMapTrap(int trapID, NodeParamterRef<TrapBase> trapNode);
ConditionNode CheckTrapDirection(NodeParamterRef<TrapBase> trap, Vec3 requireDirection);
ConditionNode CheckTilePlaceValid(Int2 tileIndex);
// Whether the cell is free, and of the kind that such a trap stands on.
ConditionNode IsPlaceFor(int trapID, NodeParamter<Int2> cell);
// Of the trap in hand.
ConditionNode CheckCreatingTrapValid();
ConditionNode IsTrapValid();
ConditionNode IsTargetTileIndex(std::vector<Int2> targetIndex);

}  // namespace game::TarnwickTutorial
