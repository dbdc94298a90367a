#include "challenge/screens/DareSettlementVM.h"

#include "core/GlobalInfos.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "ui/UISpriteResources.h"
#include "ui/ingame/chests/ChestView.h"

namespace game {

REGISTER_CLASS(DareSettlementVM)

void DareSettlementVM::GetInfo(const DareSettlementResult& result, bool isEndless) {
  IsRankUp = IsCupNew = false;
  Cup = 0;
  if (!GlobalInfos::Get(LevelLogicAttribute::IsOver)) return;
  IsWin = result.IsWin;
  ComboCount = result.ComboCount;
  CoinCount = result.LeftCoins;
  RoundScore = result.RoundScore;
  CandyScore = result.LeftHealthScore;
  EnemyKillCount = result.NormalEnemyKillCount;
  EliteKillCount = result.EliteKillCount;
  Score = result.Score;
  IsShowRewardBox = !result.IsNoBox;
  GradeIcon = ChestView::ChestSprite(result.ReachedBox);
  Background = UISpriteResources::LoadSprite("Grade", result.IsWin ? "bg_pass" : "bg_fail");
  IsWaitingRankInfo = true;
  GetGlobalRankBoard(this, isEndless);
}

Task<> DareSettlementVM::GetGlobalRankBoard(Ref<DareSettlementVM> self, bool isEndless) {
  TarnwickLeaderboard& boards = TarnwickLeaderboard::Instance();
  if (!LevelManager::Instance().Logic->IsCheat)
    co_await boards.UploadDareScore(self->Score.Value(), isEndless);
  const auto board = co_await boards.DownloadDareLeaderboardScores({1, 10}, isEndless);
  if (!self || !board || board->entries.empty()) co_return;
  self->IsWaitingRankInfo = false;
  self->RankBoard = std::make_shared<std::vector<TarnwickLeaderboard::Entry>>(board->entries);
  self->SelfRank = nullptr;
  const int before = self->m_curRank.Value();
  self->IsRankUp = board->self.rank > 0 && board->self.rank < before;
  self->Cup = CupIndexOfRank(board->self.rank);
  const int cupBefore = CupIndexOfRank(before);
  self->IsCupNew = self->Cup != 0 && (cupBefore < 1 || self->Cup < cupBefore);
  self->SelfRank = std::make_shared<DareEntryData>(board->self);
  self->m_curRank = board->self.rank;
}

}  // namespace game
