/*
 * Fills the settlement's bindable values from the finished level and then fetches its leaderboard
 * in the background. GetInfo copies the result at once and starts GetGlobalRankBoard if the level
 * has a board. That task uploads the score where it counts, publishes the best entries, and passes
 * the player's own entry to TakeOwnEntry, which works out the cup and the change in rank.
 */
#include "ui/ingame/results/SettlementVM.h"

#include "challenge/SelfScoreRecord.h"
#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/GlobalInfos.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"

namespace game {

REGISTER_CLASS(SettlementVM)

void SettlementVM::GetInfo() {
  ForgetRank();
  // The result is dereferenced next, so this check has to stay ahead of it.
  if (!GlobalInfos::Get(LevelLogicAttribute::IsOver)) return;
  const SettlementResult& result = *GlobalInfos::Get(LevelLogicAttribute::SettlementResult);
  TakeResult(result);
  IsHelpMode = result.IsHelpMode;
  Chapter = result.Chapter;
  Level = result.Level;
  CandyCount = result.LeftCandyCount;
  CandyScore = result.CandyScore;
  LevelModeFactor = result.ScoreLevelModeFactor;
  EarlierScore = result.EarlierScore;
  Grade = result.Grade;
  levelMode = result.Mode;
  GradeIcon = UISpriteResources::LoadSprite("Grade", Format("Grade_{0}", result.Grade));

  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(LevelManager::Instance().LevelID);
  // A level without a record in the table counts as having no leaderboard.
  HasLeaderboard = level && level->IsLeaderboard;
  // Set before the fetch starts, since the fetch is what clears it.
  IsWaitingRankInfo = HasLeaderboard.Value();
  if (HasLeaderboard.Value()) GetGlobalRankBoard(this);
}

Task<> SettlementVM::GetGlobalRankBoard(Ref<SettlementVM> self) {
  // The level may be gone by the time an answer comes.
  const LevelManager& level = LevelManager::Instance();
  const int levelID = level.LevelID;
  const LevelMode mode = self->levelMode;
  TarnwickLeaderboard& boards = TarnwickLeaderboard::Instance();

  std::optional<TarnwickLeaderboard::Entry> own;
  // Cheated, lost and helped runs aren't uploaded. For them "own" stays empty and the player's
  // standing score is downloaded further down.
  if (!level.Logic->IsCheat && self->IsWin.Value() && !self->IsHelpMode.Value())
    own = co_await boards.UploadLevelScore(levelID, mode, self->Score.Value(), self->CandyCount.Value());
  const auto best = co_await boards.DownloadLevelLeaderboardScores(levelID, mode, 1, 10);
  // The model may be gone after any await, so it is checked before each new use.
  if (!self) co_return;
  self->IsWaitingRankInfo = false;
  // A failed download gives a null board, not an empty one. The board is published before the own
  // score is awaited, so it needn't wait for that.
  self->RankBoard = best ? std::make_shared<std::vector<TarnwickLeaderboard::Entry>>(*best) : nullptr;
  if (!own) own = co_await boards.DownloadSelfScore(levelID, mode);
  if (self) self->TakeOwnEntry(levelID, mode != LevelMode::Hard, own);
}

// The rank and the cup from before are read first: the record overwrites both. Only a better cup is new.
void SettlementVM::TakeOwnEntry(int levelID, bool isStory,
                                const std::optional<TarnwickLeaderboard::Entry>& entry) {
  SelfScoreRecord& record = SelfScoreRecord::Instance();
  const int season = TarnwickLeaderboard::CurrentSeason;
  const int rankBefore = record.GetLevelEntryData(season, levelID, isStory)->globalRank;
  const int cupBefore = GameDataTool::GetCupIndex(levelID, !isStory);
  const auto updated = record.UpdateLevelEntryData(season, levelID, isStory, true, entry, 0);
  Cup = CupIndexOfRank(updated->globalRank);
  // A lower index is a better cup, and 0 is none. From 3 to 1 is new, from 0 to 3 is new, but 1
  // again or 2 after 1 isn't.
  IsCupNew = Cup != 0 && (cupBefore < 1 || Cup < cupBefore);
  TakeRank(updated, rankBefore);
}

}  // namespace game
