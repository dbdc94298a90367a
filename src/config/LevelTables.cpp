/*
 * Answers questions about levels, chapters, candies and score rewards by searching the
 * configuration tables. Most lookups fetch the level table anew and scan its rows or ask for one
 * by id, so nothing is cached here and the table's order decides between several matches. The
 * candy totals build on one another, from a single level up to the whole table. A failed search
 * gives a null pointer, 0 or -1, depending on the method.
 */
#include "config/LevelTables.h"

#include "config/CfgManager.h"

namespace game {

namespace {

LevelInfoTable Levels() { return CfgManager::GetTable<LevelInfoTable>(); }

// A level without a scene of its own counts as 0 here, even if its health would give candies.
int CandiesOf(const LevelInfo& level) { return level.hasSceneResources ? level.MaxCandy() : 0; }

}  // namespace

const LevelPassSetting* LevelInfoTableExtension::GetPassSetting(const LevelInfo& level) {
  return CfgManager::GetTable<LevelPassSettingTable>().GetRecord(level.PassSetting);
}

int LevelInfoTableExtension::GetMaxCandy(int levelID) {
  const LevelInfo* level = Levels().GetRecord(levelID);
  return level ? level->MaxCandy() : 0;
}

int LevelInfoTableExtension::GetTotalCandy(const LevelInfo& level, LevelMode mode) {
  // The check relies on the order of LevelMode: modes outside Easy to Hard are worth nothing.
  return mode >= LevelMode::Easy && mode <= LevelMode::Hard ? CandiesOf(level) : 0;
}

int LevelInfoTableExtension::GetTotalCandy(const LevelInfo& level, bool isSmash) {
  if (isSmash) return level.CandyRewardMode.y != 0 ? CandiesOf(level) : 0;
  // With 20 health and a CandyFactor of 2 a level has 10 candies. CandyRewardMode (1, 1) then
  // gives 20 for the story modes and 10 for Hard, while (2, 0) gives 10 and 0.
  const int times = level.CandyRewardMode.x == 1 ? 2 : level.CandyRewardMode.x == 2 ? 1 : 0;
  return times * CandiesOf(level);
}

int LevelInfoTableExtension::GetTotalCandy(LevelInfoTable levels) {
  int total = 0;
  for (const LevelInfo& level : levels) total += GetTotalCandy(level, false) + GetTotalCandy(level, true);
  return total;
}

const LevelInfo* LevelInfoTableExtension::ChapterFirstLevelInfo(int chapter) {
  for (const LevelInfo& level : Levels())
    if (level.ChapterAndLevel == Int2{chapter, 1}) return &level;
  return nullptr;
}

const LevelInfo* LevelInfoTableExtension::ChapterFinalLevelInfo(int chapter) {
  const LevelInfo* final = nullptr;
  for (const LevelInfo& level : Levels()) {
    const auto [itsChapter, number] = level.ChapterAndLevel;
    if (itsChapter != chapter || !level.IsMaster) continue;
    // On equal numbers the later row wins. Later stages were passed over above, so the result can
    // be selected.
    if (number >= (final ? final->ChapterAndLevel.y : 0)) final = &level;
  }
  return final;
}

int LevelInfoTableExtension::GetChapterCount() {
  // This is the highest chapter number, not a count: chapters 1, 2 and 5 give 5.
  int highest = -1;
  for (const LevelInfo& level : Levels()) highest = std::max(highest, level.ChapterAndLevel.x);
  return highest;
}

std::vector<int> LevelInfoTableExtension::GetMasterLevels() {
  std::vector<int> ids;
  for (const LevelInfo& level : Levels())
    if (level.IsMaster) ids.push_back(level.ID);
  return ids;
}

int LevelInfoTableExtension::GetMasterLevel(int index) {
  const std::vector<int> ids = GetMasterLevels();
  // The index counts from 1: with ids 101 and 102, index 2 gives 102, while 0 and 3 give -1.
  return index > 0 && index <= static_cast<int>(ids.size()) ? ids[static_cast<size_t>(index) - 1] : -1;
}

int LevelInfoTableExtension::GetNextMasterLevel(const LevelInfo& level) {
  for (const int id : level.NextLevel) {
    const LevelInfo* next = Levels().GetRecord(id);
    if (next && next->IsMaster) return id;
  }
  return 0;
}

const LevelInfo* LevelInfoTableExtension::GetNextSubLevel(const LevelInfo* level) {
  return level && level->NextStageID != 0 ? Levels().GetRecord(level->NextStageID) : nullptr;
}

int LevelInfoTableExtension::GetUnlockLevel(int levelID) {
  // Searches NextLevel backwards. The first row that lists the level wins, and NextLevel_Smash
  // isn't considered.
  for (const LevelInfo& level : Levels())
    if (std::find(level.NextLevel.begin(), level.NextLevel.end(), levelID) != level.NextLevel.end())
      return level.ID;
  return -1;
}

float ScoreRewardMapTableExtension::GetReward(ScoreRewardMapTable bands, int score) {
  if (score < 0) return -1;
  // Each band begins where the one before it ends.
  for (int id = 0; id < static_cast<int>(bands.Count()); ++id) {
    // Bands are tried by rising id, so the first upper bound above the score decides. With bounds
    // 100, 200 and -1, a score of 99 falls in band 0, 100 in band 1 and 200 in band 2.
    const ScoreRewardMap* band = bands.GetRecord(id);
    if (band && (band->ScoreRange < 0 || score < band->ScoreRange)) return band->Reward;
  }
  return -1;
}

}  // namespace game
