// The facade's operations on levels and progress.
#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "config/LevelTables.h"
#include "config/RewardTables.h"
#include "engine/base/Log.h"
#include "savedata/ArchiveDataCheck.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"
#include "savedata/ValueOf.h"

namespace game {

namespace {

// The state of a mode, open or not, under the level's id as it stands; none when the mode was never opened.
LevelModeData* FindMode(GameData& data, int levelID, LevelMode mode) {
  LevelData* level = data.levelDatas.Find(levelID);
  return level ? level->levelModeInfos.Find(mode) : nullptr;
}

// The test is nonzero, so a negative count passes too. A null state is not passed, which lets
// callers hand over a lookup's result unchecked.
bool IsPassed(const LevelModeData* state) { return state && state->CandyCount != 0; }

}  // namespace

// Unlocking

void GameDataTool::UnlockLevel(int levelID) {
  GameData& data = Data();
  if (data.levelDatas.Contains(levelID)) return;
  // The entry has to exist before UnlockMode runs, since that returns at once for a level it
  // cannot find.
  data.levelDatas[levelID].levelID = levelID;
  UnlockMode(levelID, LevelMode::Easy);
  data.unlockLevelIDSet.erase(levelID);
  SetDirty(DataCheckEvent::LevelState);
}

void GameDataTool::UnlockMode(int levelID, LevelMode levelMode) {
  LevelData* level = Data().levelDatas.Find(levelID);
  if (!level || IsLevelOpened(levelID, levelMode)) return;
  // The order matters: AddWaitUnlockNormalModeLevel refuses a level whose Normal mode is already
  // open, so with IsOpen set first the level would never get into the waiting set.
  if (levelMode == LevelMode::Normal) AddWaitUnlockNormalModeLevel(levelID);
  // The index operator makes a state where none exists but finds the one LockMode has closed, so a
  // mode that is opened again has its old score and candies back.
  level->levelModeInfos[levelMode].IsOpen = true;
  SetDirty(DataCheckEvent::LevelState);
}

// Following levels are only put on the waiting list here; UnlockLevel opens them and takes them
// off it. The record is marked changed only when the list has grown.
void GameDataTool::UnlockNextLevel(int currLevelID) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(currLevelID);
  if (!level) return;
  GameData& data = Data();
  for (const int next : level->NextLevel)
    if (!data.levelDatas.Contains(next) && data.unlockLevelIDSet.insert(next).second)
      SetDirty(DataCheckEvent::LevelState);
}

bool GameDataTool::IsWaitUnlockLevel(int level) { return Data().unlockLevelIDSet.contains(level); }

void GameDataTool::AddWaitUnlockNormalModeLevel(int levelID) {
  if (!IsLevelOpened(levelID, LevelMode::Normal)) Data().waitUnlockNormalModeLevelIDSet.Add(levelID);
}

bool GameDataTool::IsWaitUnlockNormalLevel(int levelID) {
  return Data().waitUnlockNormalModeLevelIDSet.Contains(levelID);
}

void GameDataTool::RemoveWaitUnlockNormalModeLevel(int levelID) {
  Data().waitUnlockNormalModeLevelIDSet.Remove(levelID);
}

// Removing the entry drops the level's scores, play counts and cups with it. LockMode, in
// contrast, closes one mode and keeps its numbers.
void GameDataTool::LockLevel(int levelID) {
  Data().levelDatas.Remove(levelID);
  SetDirty(DataCheckEvent::LevelState);
}

void GameDataTool::LockMode(int levelID, LevelMode levelMode) {
  LevelModeData* state = GetLevelState(levelID, levelMode);
  if (!state) return;
  state->IsOpen = false;
  SetDirty(DataCheckEvent::LevelState);
}

// Questions

bool GameDataTool::IsLevelOpened(int levelID, LevelMode levelMode) {
  if (!HasData()) return false;
  const LevelModeData* state = FindMode(Data(), levelID, levelMode);
  return state && state->IsOpen;
}

// Only open modes are answered, and the id is folded first: 1005 % 1000 gives 5, so both ids share
// one state. IsLevelOpened does not fold its id. The pointer leads into the record, so writing
// through it changes the save.
LevelModeData* GameDataTool::GetLevelState(int levelID, LevelMode levelMode) {
  if (!HasData()) return nullptr;
  LevelModeData* state = FindMode(Data(), levelID % 1000, levelMode);
  return state && state->IsOpen ? state : nullptr;
}

// Easy has to be open, then one candy in one mode is enough. The loop does not ask for IsOpen, so
// candies of a mode locked since still count.
bool GameDataTool::GetLevelState(int levelID) {
  if (!IsLevelOpened(levelID, LevelMode::Easy)) return false;
  // Find needs no null check here, because IsLevelOpened has just found this very entry.
  for (const auto& [mode, state] : Data().levelDatas.Find(levelID)->levelModeInfos)
    if (state.CandyCount >= 1) return true;
  return false;
}

bool GameDataTool::IsLevelPassed(int level, bool isSmashMode) {
  if (isSmashMode) return IsPassed(GetLevelState(level, LevelMode::Hard));
  return IsPassed(GetLevelState(level, LevelMode::Easy)) || IsPassed(GetLevelState(level, LevelMode::Normal));
}

int GameDataTool::GetLevelRangePassCount(const std::vector<int>& levels, LevelMode mode) {
  int count = 0;
  // Counts the unbroken run from the front, not the passed levels as a whole: with passed, passed,
  // not passed, passed the answer is 2.
  for (const int level : levels) {
    const LevelModeData* state = GetLevelState(level, mode);
    if (!IsPassed(state)) break;
    if (state->CandyCount > 0) ++count;
  }
  return count;
}

int GameDataTool::GetLevelRangePassCount(int startLevel, int endLevel, LevelMode mode) {
  std::vector<int> levels;
  for (int level = startLevel; level <= endLevel; ++level) levels.push_back(level);
  return GetLevelRangePassCount(levels, mode);
}

// Hard is left out. A score has to exceed the best so far, which begins at 0, so a mode with score
// 0 is never chosen, and of two equal scores the first in the map's order stays. Without a winner
// the pointer is null and the mode says nothing.
std::pair<LevelMode, LevelModeData*> GameDataTool::GetHighestScoreLevelState_Story(int levelID) {
  std::pair<LevelMode, LevelModeData*> best{LevelMode::Easy, nullptr};
  LevelData* level = Data().levelDatas.Find(levelID);
  if (!level) return best;
  int score = 0;
  for (auto& [mode, state] : level->levelModeInfos) {
    if (mode == LevelMode::Hard || state.Score <= score) continue;
    score = state.Score;
    best = {mode, &state};
  }
  return best;
}

bool GameDataTool::GetAccelerateState(int level) {
  const LevelModeData* easy = GetLevelState(level, LevelMode::Easy);
  return (easy && easy->IsAccelerate) ||
         IsLevelPassed(FunctionStartSetting::Get().AccelerateUnlockLevel, false);
}

bool GameDataTool::IsChapterFinished(int chapter, bool isSmashMode) {
  const auto isPassed = [](int level, LevelMode mode) {
    const LevelModeData* state = FindMode(Data(), level, mode);
    return state && state->IsOpen && IsPassed(state);
  };
  // Chapters count from 1 and hold nine levels each: chapter 1 runs from 1 to 9, chapter 2 from 9
  // * 2 - 8 = 10 to 18.
  for (int level = 9 * chapter - 8; level <= 9 * chapter; ++level) {
    const bool passed = isSmashMode ? isPassed(level, LevelMode::Hard)
                                    : isPassed(level, LevelMode::Easy) || isPassed(level, LevelMode::Normal);
    if (!passed) return false;
  }
  return true;
}

// Walks from level 1 until one has no candy in this mode, whether open or not, and goes no further
// than 18. With candies in 1 to 4 and none in 5 the answer is 4. An answer of 1 can mean that
// level 1 is passed or that nothing is.
int GameDataTool::CheckModeMaxLevel(LevelMode mode) {
  constexpr int kLast = 18;
  int level = 0;
  while (level < kLast) {
    const LevelModeData* state = FindMode(Data(), level + 1, mode);
    if (!state || state->CandyCount < 1) break;
    ++level;
  }
  return std::max(level, 1);
}

int GameDataTool::GetPassedLevelMaxTrueID() {
  return LevelInfoTableExtension::GetMasterLevels().empty()
             ? 0
             : LevelInfoTableExtension::GetMasterLevel(GetPassedLevel());
}

// Results

bool GameDataTool::SetLevelScore(int levelID, LevelMode levelMode, int score, int candyCount,
                                 bool isEnableHelpMode) {
  candyCount = std::max(0, std::min(candyCount, LevelInfoTableExtension::GetMaxCandy(levelID)));
  LevelModeData* state = GetLevelState(levelID, levelMode);
  // A result reached with help never takes the place of a passed mode's.
  if (!state || (state->CandyCount > 0 && isEnableHelpMode)) return false;
  // An equal score is stored too, so the newer result wins a tie along with its candies and help
  // flag: 500 points with 2 candies, then 500 with 1, leaves CandyCount at 1 while BestCandyCount
  // stays 2.
  const bool isStored = score >= state->Score;
  if (isStored) {
    state->Score = score;
    state->CandyCount = candyCount;
    state->UseHelpMode = isEnableHelpMode;
  }
  // The best count is raised even when the score was too low to be stored, so a false answer can
  // still follow a change.
  state->BestCandyCount = std::max(state->BestCandyCount, candyCount);
  SetDirty(DataCheckEvent::LevelState);
  return isStored;
}

// Clears only the current result. BestCandyCount, the play counters and the medal remain.
void GameDataTool::ResetLevelScore(int levelID, LevelMode levelMode) {
  LevelModeData* state = GetLevelState(levelID, levelMode);
  if (!state) return;
  state->Score = 0;
  state->CandyCount = 0;
  SetDirty(DataCheckEvent::LevelState);
}

int GameDataTool::GetBestCandyCount(int level, LevelMode mode) {
  const LevelModeData* state = GetLevelState(level, mode);
  return state ? state->BestCandyCount : 0;
}

// Unlike GetBestCandyCount this neither folds the id nor asks whether the mode is open, so locking
// a mode does not lower the totals summed from here.
int GameDataTool::GetCandyCount(LevelMode mode, int level) {
  const LevelModeData* state = FindMode(Data(), level, mode);
  return state ? state->CandyCount : 0;
}

int GameDataTool::GetTotalModeCandyCount(LevelMode levelMode) {
  int total = 0;
  for (const auto& [id, level] : Data().levelDatas) total += GetCandyCount(levelMode, id);
  return total;
}

void GameDataTool::AddLevelPlayedTimes(int levelID, LevelMode levelMode, bool isWin) {
  LevelModeData* state = GetLevelState(levelID, levelMode);
  if (!state) return;
  ++state->PlayTimes;
  if (!isWin) ++state->FailedTimes;
  // A win ends the streak: loss, loss, win, loss gives 1, 2, 0, 1. FailedTimes only keeps growing.
  state->ConsecutiveFailureCount = isWin ? 0 : state->ConsecutiveFailureCount + 1;
  SetDirty(DataCheckEvent::InGameTimes | DataCheckEvent::LevelState);
}

void GameDataTool::AddReplayTimes(int levelID, LevelMode levelMode) {
  LevelModeData* state = GetLevelState(levelID, levelMode);
  if (!state) return;
  ++state->ReplayTimes;
  SetDirty(DataCheckEvent::InGameTimes | DataCheckEvent::LevelState);
}

int GameDataTool::GetGameTimes(int level, LevelMode mode, bool isWin) {
  const LevelModeData* state = GetLevelState(level, mode);
  if (!state) return 0;
  // Wins are derived, not stored: 10 plays with 4 failures are 6 wins. This holds because
  // AddLevelPlayedTimes counts a failure in both numbers. Replays are left out.
  return isWin ? state->PlayTimes - state->FailedTimes : state->FailedTimes;
}

int GameDataTool::GetPlayTimes(int level, LevelMode mode) {
  const LevelModeData* state = GetLevelState(level, mode);
  return state ? state->PlayTimes + state->ReplayTimes : 0;
}

int GameDataTool::GetLastViewedCandyCount(int level, LevelMode mode) {
  const LevelModeData* state = FindMode(Data(), level, mode);
  return state ? state->LastViewedCandyCount : 0;
}

void GameDataTool::UpdateViewedCandyCount(int level, LevelMode mode, int count) {
  if (LevelModeData* state = FindMode(Data(), level, mode)) state->LastViewedCandyCount = count;
}

int GameDataTool::GetTotalPlayTimesForIAD() { return Data().tutorialData.PlayedCount; }
void GameDataTool::AddTotalPlayTimesForIAD() { ++Data().tutorialData.PlayedCount; }

// Medals and cups

void GameDataTool::SetMedalType(int level, LevelMode mode, int type) {
  LevelModeData* state = GetLevelState(level, mode);
  // Setting the type a mode already has must not touch the status, or a medal the player has seen
  // (2) would turn new (1) again.
  if (!state || state->MedalType == type) return;
  state->MedalStatus = 1;
  state->MedalType = type;
}

void GameDataTool::SetMedalViewed(int level, LevelMode mode) {
  if (LevelModeData* state = GetLevelState(level, mode)) state->MedalStatus = 2;
}

int GameDataTool::GetMedalStatus(int level, LevelMode mode) {
  const LevelModeData* state = GetLevelState(level, mode);
  return state ? state->MedalStatus : 0;
}

int GameDataTool::GetMedalType(int level, LevelMode mode) {
  const LevelModeData* state = GetLevelState(level, mode);
  return state ? state->MedalType : 0;
}

void GameDataTool::SetCurrentCupIndex(int level, bool isSmashMode, int index) {
  LevelData* data = Data().levelDatas.Find(level);
  if (data) (isSmashMode ? data->CupData.CurrentSmashCupIndex : data->CupData.CurrentStoryCupIndex) = index;
}

int GameDataTool::GetCupIndex(int level, bool isSmashMode) {
  const LevelData* data = Data().levelDatas.Find(level);
  if (!data) return 0;
  return isSmashMode ? data->CupData.CurrentSmashCupIndex : data->CupData.CurrentStoryCupIndex;
}

void GameDataTool::ViewedCupGet(int level, bool isSmashMode) {
  LevelData* data = Data().levelDatas.Find(level);
  if (data)
    (isSmashMode ? data->CupData.LastSmashCupIndex : data->CupData.LastStoryCupIndex) =
        GetCupIndex(level, isSmashMode);
}

bool GameDataTool::IsViewCupGet(int level, bool isSmashMode) {
  const LevelData* data = Data().levelDatas.Find(level);
  const int current = GetCupIndex(level, isSmashMode);
  // This also covers a missing level, for which GetCupIndex gives 0. The line below can therefore
  // use data without a null check.
  if (current < 1) return true;  // older saves have -1 for a rank without a cup
  return current == (isSmashMode ? data->CupData.LastSmashCupIndex : data->CupData.LastStoryCupIndex);
}

// The hard mode's state per chapter

int GameDataTool::GetSmashState(int chapter) {
  return HasData() ? ValueOf(Data().smashModeState, chapter) : 0;
}

void GameDataTool::SetSmashState(int chapter, int state) {
  // The state only climbs, up to 2: from 1 a call with 2 is stored, from 2 a call with 1 is
  // ignored.
  if (chapter > 0 && state <= 2 && state > GetSmashState(chapter)) Data().smashModeState[chapter] = state;
}

// Candy milestones

bool GameDataTool::IsGetCandyReward(int id) {
  // Reading can write: a short list grows to reach the id, so asking for 5 in a list of 3 makes it
  // 6 long with false in the new places. Negative ids are taken as 0.
  auto& claimed = Data().ROIData.CandyRewardGets;
  const auto index = static_cast<size_t>(std::max(id, 0));
  if (claimed.size() <= index) claimed.resize(index + 1, false);
  return claimed[index];
}

void GameDataTool::SetGetCandyReward(int id) {
  IsGetCandyReward(id);  // makes room
  Data().ROIData.CandyRewardGets[static_cast<size_t>(std::max(id, 0))] = true;
}

void GameDataTool::ResetCandyReward() {
  auto& claimed = Data().ROIData.CandyRewardGets;
  std::fill(claimed.begin(), claimed.end(), false);
}

void GameDataTool::ResetUnreachCandyReward() {
  const auto milestones = CfgManager::GetTable<CandyCountRewardInfoConfigTable>();
  auto& claimed = Data().ROIData.CandyRewardGets;
  const int total = GetTotalCandyCount();
  for (size_t i = 0; i < claimed.size(); ++i) {
    const auto* milestone = milestones.GetRecord(static_cast<int>(i));
    // List positions serve as milestone ids. With rows 0 to 4 and a list of 6, position 5 has no
    // row and 5 < 6, so the list is cut to 5. With at least as many rows as places, the pass ends
    // without cutting.
    if (!milestone) {
      if (milestones.Count() >= claimed.size()) return;
      Log::Error("Remove extra CandyRewardGets.");
      claimed.resize(i);
      return;
    }
    // A claim above the present total is taken back, so the milestone can be claimed again once
    // the candies are there.
    if (total < milestone->NeededCount) claimed[i] = false;
  }
}

bool GameDataTool::CheckHasSomethingToGet() {
  const int total = GetTotalCandyCount();
  for (const auto& milestone : CfgManager::GetTable<CandyCountRewardInfoConfigTable>())
    if (milestone.NeededCount <= total && !IsGetCandyReward(milestone.ID)) return true;
  return false;
}

int GameDataTool::GetCanGetPos() {
  const int total = GetTotalCandyCount();
  // The first row in table order still out of reach: with needs of 10, 20 and 30 and a total of 20
  // it is the third, as a need equal to the total counts as reached.
  for (const auto& milestone : CfgManager::GetTable<CandyCountRewardInfoConfigTable>())
    if (milestone.NeededCount > total) return milestone.ID;
  return -1;
}

// Single values

bool GameDataTool::GetFirstEnterGame() { return Data().firstEnterGame != 1; }
void GameDataTool::SetFirstEnterGame() { Data().firstEnterGame = 1; }
bool GameDataTool::IsSetDefaultLevelMode() { return Data().isSetDefaultLevelMode; }

void GameDataTool::SetDefaultLevelMode(LevelMode levelMode) {
  GameData& data = Data();
  if (data.isSetDefaultLevelMode) return;
  data.defaultLevelMode = levelMode;
  data.isSetDefaultLevelMode = true;
}

// With autoChange the new number is stored, so the next call with it answers false; without it the
// question can be repeated.
bool GameDataTool::CheckSeasonChange(int currentSeason, bool autoChange) {
  GameData& data = Data();
  if (data.currentSeason >= currentSeason) return false;
  if (autoChange) data.currentSeason = currentSeason;
  return true;
}

bool GameDataTool::IsUnlockAutoAttack() { return Data().canUseAutoAttack; }
void GameDataTool::UnlockAutoAttack() { Data().canUseAutoAttack = true; }
void GameDataTool::SetViewedEndTimeline() { Data().hasViewedEndTimeline = true; }
int64_t GameDataTool::GetLastAdviceTimestamp() { return Data().LastAdviceTimestamp; }
void GameDataTool::SetLastAdviceTimestamp(int64_t timestamp) { Data().LastAdviceTimestamp = timestamp; }

namespace {
OrderedSet<int>& LevelBoxes(ROIData& data, bool isSmash) {
  return isSmash ? data.SmashLevelBoxReward : data.NormalLevelBoxReward;
}
}  // namespace

void GameDataTool::SetLevelBox(int level, bool isSmash) { LevelBoxes(Data().ROIData, isSmash).Add(level); }
void GameDataTool::RemoveLevelBox(int level, bool isSmash) {
  LevelBoxes(Data().ROIData, isSmash).Remove(level);
}
bool GameDataTool::CheckHasGetLevelBox(int level, bool isSmash) {
  return LevelBoxes(Data().ROIData, isSmash).Contains(level);
}

// New level ids

void GameDataTool::Update_v17() {
  UpdateLevelInfo(1, 201);
  UpdateLevelInfo(103, 203);
}

void GameDataTool::UpdateLevelInfo(int oldLevel, int newLevel) {
  if (!IsLevelOpened(oldLevel, LevelMode::Easy)) return;
  for (const LevelMode mode : {LevelMode::Easy, LevelMode::Normal, LevelMode::Hard}) {
    const LevelModeData* old = GetLevelState(oldLevel, mode);
    if (!old) continue;
    // The count is copied before UnlockLevel adds an entry to the same map, so old is not read
    // after the map has changed.
    const int candy = old->CandyCount;
    UnlockLevel(newLevel);
    SetLevelScore(newLevel, mode, 0, candy, false);
    AddLevelPlayedTimes(newLevel, mode, true);
  }
}

}  // namespace game
