/*
 * Looks up, at the moment of a report, the mode and round of the running level and how far the
 * story was passed.
 */
#include "analytics/Reporting.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/GlobalInfos.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"

namespace game {

std::string Reporting::DiffType() {
  return ProfilerManager::ModeToString(LevelManager::Instance().CurrentLevelMode);
}

int Reporting::CurrentRound() { return GlobalInfos::Get(LevelLogicAttribute::CurrentRound); }

// Indexes from 20000 up are lessons. Without a LevelManager the answer is no.
bool Reporting::IsInLesson() {
  return LevelManager::Exists() && LevelManager::Instance().CurrentLevelIndex() >= 20000;
}

Reporting::PassedLevel Reporting::FurthestLevel() {
  // A part whose lookup finds nothing keeps its default, so without saved data this is "0_0" and
  // no mode.
  PassedLevel passed;
  if (!GameDataTool::HasData()) return passed;
  const int id = GameDataTool::GetPassedLevelMaxTrueID();
  if (const LevelInfo* info = CfgManager::GetTable<LevelInfoTable>().GetRecord(id))
    passed.chapterAndLevel = Format("{0}_{1}", info->ChapterAndLevel.x, info->ChapterAndLevel.y);
  if (const auto [mode, state] = GameDataTool::GetHighestScoreLevelState_Story(id); state)
    passed.bestMode = mode;
  return passed;
}

}  // namespace game
