// The facade's operations on manuals, tutorials, achievements and reported analytics.
#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "engine/base/Log.h"
#include "savedata/AchievementTypes.h"
#include "savedata/ArchiveDataCheck.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/DeviceRecords.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"
#include "savedata/TutorialRecord.h"
#include "savedata/ValueOf.h"

namespace game {

namespace {
// At once, and alone: an interrupted level goes back a round or two, and what was used up there since comes
// back with it.
Task<> SaveDiscoveries() {
  DataArchiveManager& archives = DataArchiveManager::Instance();
  while (archives.IsSaving()) co_await NextFrame();
  // Asked for only after the wait, since the record may have been replaced or dropped in the
  // frames between.
  const GameData* data = GameDataTool::Record();
  const auto stored = data ? archives.LoadByPath<GameData>(data->DataPath(), false) : nullptr;
  if (!stored) co_return;
  // Only these two parts go into the copy read from disk, so level results not yet saved stay out
  // of the file. Without a record or a stored archive nothing is written.
  stored->enemyManualData = data->enemyManualData;
  stored->achievementInfo = data->achievementInfo;
  co_await archives.SaveAsync(*stored, true);
}
}  // namespace

// Enemies

namespace {
bool HasManualPage(int enemyID) { return CfgManager::GetTable<EnemyIntroductionTable>().GetRecord(enemyID); }
}  // namespace

bool GameDataTool::SetNewEnemy(int enemyID) {
  // Add answers false for an id that is already there, so an enemy is new once. Ids without a
  // manual page are refused first, as AddHasViewedEnemy would never accept them.
  if (!HasManualPage(enemyID) || !Data().enemyManualData.UnlockedEnemyIDs.Add(enemyID)) return false;
  SetDirty(DataCheckEvent::EnemyManual);
  // Started but not awaited: the caller's answer does not depend on how the write ends.
  SaveDiscoveries();
  return true;
}

bool GameDataTool::IsMetEnemy(int enemyID) {
  return Data().enemyManualData.UnlockedEnemyIDs.Contains(enemyID);
}

void GameDataTool::AddHasViewedEnemy(int enemyID) {
  // Viewed ids are taken only from met ones, which is what lets HasUnviewedEnemy compare the two
  // sizes instead of the ids.
  if (!HasManualPage(enemyID) || !IsMetEnemy(enemyID) || !Data().enemyManualData.ViewedEnemyIDs.Add(enemyID))
    return;
  SetDirty(DataCheckEvent::EnemyManual);
}

bool GameDataTool::IsViewedEnemy(int enemyID) {
  return Data().enemyManualData.ViewedEnemyIDs.Contains(enemyID);
}

void GameDataTool::FixUnlockedEnemyIDList() {
  if (!HasUnviewedEnemy()) return;
  auto& met = Data().enemyManualData.UnlockedEnemyIDs;
  const size_t before = met.size();
  // An id without a page cannot be marked as viewed and would keep HasUnviewedEnemy true for good.
  // The loop runs over a copy, because removing from the set being walked would break the
  // iteration.
  for (const int id : std::vector<int>(met.begin(), met.end()))
    if (!HasManualPage(id)) met.Remove(id);
  if (met.size() != before) Log::Error("Remove unlocked enemy IDs which are not showing in the manual.");
}

// Dialogues and cut-scenes

void GameDataTool::ViewAVG(int avgID) { Data().avgData.ViewedAVGIDs.Add(avgID); }
bool GameDataTool::IsViewedAVG(int avgID) { return Data().avgData.ViewedAVGIDs.Contains(avgID); }
void GameDataTool::ViewLevelEndTimeline(int level) { Data().avgData.PlayedLevelEndTimeLine.Add(level); }
bool GameDataTool::IsViewedLevelEndTimeline(int level) {
  return Data().avgData.PlayedLevelEndTimeLine.Contains(level);
}
void GameDataTool::ClearTimelineRecord() { Data().avgData.PlayedLevelEndTimeLine.clear(); }

// Tutorials

void GameDataTool::ViewTutorial(TutorialRecord tutorialType) {
  // The enum's number is what is stored, so renumbering TutorialRecord would give old saves
  // another meaning.
  Data().tutorialData.ViewedTutorialIDs.Add(static_cast<int>(tutorialType));
}
bool GameDataTool::IsViewedTutorial(TutorialRecord tutorialType) {
  return Data().tutorialData.ViewedTutorialIDs.Contains(static_cast<int>(tutorialType));
}
void GameDataTool::ClearViewedTutorial() { Data().tutorialData.ViewedTutorialIDs.clear(); }

void GameDataTool::AddToDoOperation(int operateID) { Data().tutorialData.ToDoOperation.Add(operateID); }
void GameDataTool::RemoveTodoOperation(int operateID) { Data().tutorialData.ToDoOperation.Remove(operateID); }
bool GameDataTool::ContainsTodoOperation(int operateID) {
  return Data().tutorialData.ToDoOperation.Contains(operateID);
}
std::vector<int> GameDataTool::GetALLTodoOperation() {
  const auto& operations = Data().tutorialData.ToDoOperation;
  // A copy, so a caller may remove operations while going through it.
  return {operations.begin(), operations.end()};
}

int GameDataTool::AddAndGetOperationTipCount(OperationTipType type) {
  return ++Data().tutorialData.OperationTipReappearCount[type];
}

void GameDataTool::AddGivenProp(int propID) { Data().tutorialData.GivenProp.Add(propID); }
bool GameDataTool::IsGiveProp(int propID) { return Data().tutorialData.GivenProp.Contains(propID); }
void GameDataTool::AddUsedProp(int propID) { Data().tutorialData.UsedProp.Add(propID); }
bool GameDataTool::IsUsedProp(int propID) { return Data().tutorialData.UsedProp.Contains(propID); }

void GameDataTool::AddCameraOperation(int operateNum) {
  constexpr int kAdjustView = static_cast<int>(OperationTipType::AdjustView);
  // The editor's prototype has a camera, but no player.
  if (!HasData() || !ContainsTodoOperation(kAdjustView)) return;
  // The operation ends when move (0), rotate (1) and zoom (2) have each been used, in whatever
  // order. Once it is removed, later calls return above.
  TutorialData_v0& tutorial = Data().tutorialData;
  if (operateNum == 0) tutorial.usedMove = true;
  if (operateNum == 1) tutorial.usedRotate = true;
  if (operateNum == 2) tutorial.usedZoom = true;
  if (tutorial.usedMove && tutorial.usedRotate && tutorial.usedZoom) RemoveTodoOperation(kAdjustView);
}

// Achievements

bool GameDataTool::UnlockAchievement(AchievementType type) {
  const bool isNew = Data().achievementInfo.UnlockedAchievemrnt.Add(static_cast<int>(type));
  if (isNew) SaveDiscoveries();
  return isNew;
}
bool GameDataTool::IsUnlockedAchievement(AchievementType type) {
  return Data().achievementInfo.UnlockedAchievemrnt.Contains(static_cast<int>(type));
}
void GameDataTool::AddWaitUnlockAchievement(AchievementType type) {
  if (!IsUnlockedAchievement(type))
    Data().achievementInfo.WaitUnlockAchievementID.Add(static_cast<int>(type));
}

std::optional<AchievementType> GameDataTool::PopWaitUnlockAchievement() {
  if (!HasData()) return std::nullopt;
  auto& waiting = Data().achievementInfo.WaitUnlockAchievementID;
  if (waiting.empty()) return std::nullopt;
  // The value is copied out before Remove, since the iterator points at the element being removed.
  // Popping does not unlock the achievement; that is left to the caller.
  const int first = *waiting.begin();
  waiting.Remove(first);
  return AchievementType(first);
}

int GameDataTool::GetAchievementStatValue(AchievementStatType type) {
  return ValueOf(Data().achievementInfo.StatProgress, static_cast<int>(type));
}

void GameDataTool::UpdateAchievementStat(AchievementStatType type, int value) {
  auto& progress = Data().achievementInfo.StatProgress;
  // Progress never falls. With 5 stored, 7 replaces it, and a later 6 is logged and dropped. The
  // first value is taken as it comes.
  int* stored = progress.Find(static_cast<int>(type));
  if (!stored)
    progress[static_cast<int>(type)] = value;
  else if (value >= *stored)
    *stored = value;
  else
    Log::Error("Set Stat Value Error: target value is less than source value");
}

void GameDataTool::AddHasViewedAchievement(AchievementType type) {
  Data().achievementInfo.ViewedAchievemrnt.Add(static_cast<int>(type));
}
bool GameDataTool::IsViewedAchievement(AchievementType type) {
  return Data().achievementInfo.ViewedAchievemrnt.Contains(static_cast<int>(type));
}

// What is new

bool GameDataTool::HasUnviewedAchievement() {
  const AchievementInfo& info = Data().achievementInfo;
  // Only sizes are compared. AddHasViewedAchievement does not check that the achievement is
  // unlocked, so callers have to mark only unlocked ones for the two counts to match up.
  return info.ViewedAchievemrnt.size() < info.UnlockedAchievemrnt.size();
}
bool GameDataTool::HasUnviewedEnemy() {
  const EnemyManualData_v0& manual = Data().enemyManualData;
  return manual.ViewedEnemyIDs.size() < manual.UnlockedEnemyIDs.size();
}
bool GameDataTool::HasUnviewedTrap() { return !Data().trapManualData.UnreceivedManualRewardTrapIDs.empty(); }
// Traps are left out; HasUnviewedTrap is a question of its own and goes by uncollected rewards,
// not by views.
bool GameDataTool::HasUnviewedManual() { return HasUnviewedAchievement() || HasUnviewedEnemy(); }
bool GameDataTool::IsViewDevTips() { return Data().IsViewDevTip; }
void GameDataTool::ViewDevTips() { Data().IsViewDevTip = true; }

// Reported steps of new players

namespace {
int64_t& FlagsOf(ProfilerData& data, int stepIndex) {
  return stepIndex <= 64 ? data.NewUserEventFlag : data.NewUserEventFlagGreatherThan64;
}
// The low six bits of the step choose the bit: step 1 is bit 1, 64 is bit 0 of the first word, and
// 65 is bit 1 of the second. Steps 1 to 128 thus have a bit each. The shift is unsigned because
// bit 63 is the sign bit of int64_t.
int64_t FlagOf(int stepIndex) { return static_cast<int64_t>(uint64_t{1} << (stepIndex & 63)); }
}  // namespace

bool GameDataTool::GetNewUserEventFlag(int stepIndex) {
  return (FlagsOf(*Instance().profilerData, stepIndex) & FlagOf(stepIndex)) != 0;
}

void GameDataTool::SetNewUserEventFlag(int stepIndex) {
  FlagsOf(*Instance().profilerData, stepIndex) |= FlagOf(stepIndex);
  SaveProfilerData();
}

}  // namespace game
