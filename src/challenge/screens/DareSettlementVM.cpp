/*
 * Turns a finished run into bindable values, then uploads the score and fetches the board in the
 * background. The board's arrival ends the waiting state and decides whether the player's rank
 * earns a cup.
 */
#include "challenge/screens/DareSettlementVM.h"

#include "core/GlobalInfos.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "ui/ingame/chests/ChestView.h"

namespace game {

REGISTER_CLASS(DareSettlementVM)

void DareSettlementVM::GetInfo(const DareSettlementResult& result, bool isEndless) {
  ForgetRank();
  if (!GlobalInfos::Get(LevelLogicAttribute::IsOver)) return;
  TakeResult(result);
  RoundScore = result.RoundScore;
  CandyScore = result.LeftHealthScore;
  IsShowRewardBox = !result.IsNoBox;
  GradeIcon = ChestView::ChestSprite(result.ReachedBox);
  IsWaitingRankInfo = true;
  GetGlobalRankBoard(this, isEndless);
}

Task<> DareSettlementVM::GetGlobalRankBoard(Ref<DareSettlementVM> self, bool isEndless) {
  TarnwickLeaderboard& boards = TarnwickLeaderboard::Instance();
  // The upload is awaited before the download, so that the board can already count this score. A
  // cheated run isn't uploaded but still sees the board.
  if (!LevelManager::Instance().Logic->IsCheat)
    co_await boards.UploadDareScore(self->Score.Value(), isEndless);
  const auto board = co_await boards.DownloadDareLeaderboardScores({1, 10}, isEndless);
  // The model may have gone during the waits; with no board or an empty one, it goes on waiting
  // for its rank.
  if (!self || !board || board->entries.empty()) co_return;
  self->IsWaitingRankInfo = false;
  self->RankBoard = std::make_shared<std::vector<TarnwickLeaderboard::Entry>>(board->entries);
  self->TakeOwnEntry(board->self);
}

// Each new rank has a cup; the same one again has none.
void DareSettlementVM::TakeOwnEntry(const TarnwickLeaderboard::Entry& own) {
  const int player = PlayerInfo::PlayerID();
  // A rank remembered for another player counts as 0. If the same player was fifth and is fifth
  // again, Cup is 0; coming third asks for the cup of rank 3.
  const int before = std::exchange(m_player, player) == player ? m_curRank.Value() : 0;
  Cup = own.rank == before ? 0 : CupIndexOfRank(own.rank);
  IsCupNew = Cup != 0;
  m_curRank = own.rank;
  TakeRank(std::make_shared<DareEntryData>(own), before);
}

}  // namespace game
