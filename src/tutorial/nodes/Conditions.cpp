/*
 * Makes the nodes that chains branch on. The factories wrap a function in Test that keeps copies
 * of the arguments but reads the game only when the chain asks, so one node can answer differently
 * from one time to the next. The answers come from the save data, the running level's attributes,
 * the map's tiles and the traps, including the one in the player's hand. Two of the conditions do
 * more than look: IsViewedTutorial may record the view, and CheckPlacedMapTrap stores the trap it
 * has found.
 */
#include "tutorial/nodes/Conditions.h"

#include "config/CfgManager.h"
#include "config/TrapTables.h"
#include "core/GlobalInfos.h"
#include "level/LevelManager.h"
#include "levelmap/TerrainManager.h"
#include "savedata/GameDataTool.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "tutorial/nodes/NodeKinds.h"

namespace game::TarnwickTutorial {

namespace {

bool IsWithin(int count, Int2 range) { return count >= range.x && count <= range.y; }

// The count is looked up under the level's index plus one, so index 0 is asked for as 1, and under
// the current mode.
int GamesOfThisLevel(bool isWin) {
  const LevelManager& level = LevelManager::Instance();
  return GameDataTool::GetGameTimes(level.RealLevelIndex() + 1, level.CurrentLevelMode, isWin);
}

}  // namespace

ConditionNode AlwaysSuccess() {
  return Test([] { return true; });
}

ConditionNode CheckAccountHoldTrap(int trapID) {
  return Test([=] { return GameDataTool::IsHoldTrap(trapID); });
}

ConditionNode IsUsedProp(int propID) {
  return Test([=] { return GameDataTool::IsUsedProp(propID); });
}

ConditionNode IsUsedUpgrade() {
  return Test([] { return GlobalInfos::Get(GameDataAttribute::Tutorial_IsUseUpgrade); });
}

// The old state is read before the view is recorded. The first question therefore answers false
// and a second one true, so ask once per chain, or with isJustRead.
ConditionNode IsViewedTutorial(TutorialRecord tutorialType, bool isJustRead) {
  return Test([=] {
    const bool wasViewed = GameDataTool::IsViewedTutorial(tutorialType);
    if (!isJustRead) GameDataTool::ViewTutorial(tutorialType);
    return wasViewed;
  });
}

ConditionNode IsGaming() {
  return Test([] {
    return GlobalInfos::Get(LevelLogicAttribute::IsStart) && !GlobalInfos::Get(LevelLogicAttribute::IsOver);
  });
}

ConditionNode IsNextWaveAwaited() {
  return Test([] { return GlobalInfos::Get(LevelLogicAttribute::IsInGenerateInterval); });
}

ConditionNode IsMode(LevelMode mode) {
  return Test([=] { return LevelManager::Instance().CurrentLevelMode == mode; });
}

ConditionNode IsReplayed() {
  return Test([] { return GlobalInfos::Get(LevelLogicAttribute::IsReplayed); });
}

ConditionNode FailTimesRange(Int2 range) {
  return Test([=] { return IsWithin(GamesOfThisLevel(false), range); });
}

ConditionNode WinTimesRange(Int2 range) {
  return Test([=] { return IsWithin(GamesOfThisLevel(true), range); });
}

ConditionNode PlayTimesRange(int min, int max) {
  return Test([=] {
    const LevelManager& level = LevelManager::Instance();
    return IsWithin(GameDataTool::GetPlayTimes(level.RealLevelIndex() + 1, level.CurrentLevelMode),
                    {min, max});
  });
}

// The attribute is a pointer that may be null, which counts as holding nothing.
ConditionNode CheckHoldTrap(int trapID) {
  return Test([=] {
    const auto* held = GlobalInfos::Get(LevelLogicAttribute::HoldTrapIDs);
    return held && std::ranges::count(*held, trapID) > 0;
  });
}

// With isContainUpgrade an upgraded trap counts under its base ID. If a plain trap and an upgraded
// one of the same base stand, asking for two of the base ID holds with the flag and fails without
// it. For kAnyTrap the flag makes no difference.
ConditionNode CheckCreatedTrapCount(int count, int trapID, bool isContainUpgrade) {
  const auto counts = [=](const Ref<TrapBase>& trap) {
    return trapID == kAnyTrap || (isContainUpgrade ? trap->BaseID() : trap->ID()) == trapID;
  };
  return Test(
      [=] { return std::ranges::count_if(TrapManager::Instance().GetInGameTraps(), counts) >= count; });
}

// Compares the exact ID, so a trap whose ID has changed by an upgrade isn't found. On failure
// trapNode keeps whatever it held before.
ConditionNode CheckPlacedMapTrap(int trapID, NodeParamterRef<TrapBase> trapNode) {
  return Test([=] {
    const auto& traps = TrapManager::Instance().GetInGameTraps();
    const auto found = std::ranges::find(traps, trapID, [](const Ref<TrapBase>& trap) { return trap->ID(); });
    if (found != traps.end()) trapNode.SetValue(found->Get());
    return found != traps.end();
  });
}

// Between unit vectors, 0.9 allows about 25 degrees to either side; a quarter turn gives 0 and
// fails. The direction has to be of length one for this to hold.
ConditionNode CheckTrapDirection(NodeParamterRef<TrapBase> trap, Vec3 requireDirection) {
  return Test([=] {
    return trap.HasValue() && Dot(trap.Value()->GetTransform().Forward(), requireDirection) > 0.9f;
  });
}

ConditionNode CheckTilePlaceValid(Int2 tileIndex) {
  return Test([=] { return IsFreeTile(tileIndex, "CheckTilePlaced-Wrong Index."); });
}

// The cell must have its value by the time this is asked. IsFreeTile comes first because the tile
// is dereferenced after it.
ConditionNode IsPlaceFor(int trapID, NodeParamter<Int2> cell) {
  return Test([=] {
    const TrapInfo* trap = CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID);
    if (!trap || !IsFreeTile(cell.Value(), "IsPlaceFor-Wrong Index.")) return false;
    const Tile& tile = *TerrainManager::Instance().GetTile(cell.Value());
    // Either of the two types puts the trap on a wall; all others need road.
    const bool isForWall =
        EnumExt::Contains(trap->Type, TrapType::OnWall) || EnumExt::Contains(trap->Type, TrapType::Replace);
    return isForWall ? tile.IsTrapWall() : tile.IsRoad();
  });
}

// An empty hand counts as not valid.
ConditionNode CheckCreatingTrapValid() {
  return Test([] {
    TrapBase* trap = TrapInHand();
    return trap && trap->CheckValid() == PlaceValidType::Success;
  });
}

ConditionNode IsTrapValid() { return CheckCreatingTrapValid(); }

// One match is enough, so an empty list never holds. The trap's world position is turned into a
// cell each time it is asked.
ConditionNode IsTargetTileIndex(std::vector<Int2> targetIndex) {
  return Test([=] {
    const TrapBase* trap = TrapInHand();
    return trap && std::ranges::count(targetIndex, TerrainManager::Instance().Position2GridIndex(
                                                       trap->GetTransform().Position())) > 0;
  });
}

}  // namespace game::TarnwickTutorial
