#pragma once

#include "challenge/DareSettlementResult.h"
#include "engine/scene/Task.h"
#include "ui/ingame/results/ResultVM.h"

namespace game {

// The result of a run and the challenge's board. It remembers the player's rank from one result to the next.
class DareSettlementVM : public ResultVM {
 public:
  TBindableValue<bool> IsShowRewardBox;
  TBindableValue<int> RoundScore, m_curRank;

  // Fills it, uploads the score and begins to fetch the board. Nothing while the run isn't over.
  void GetInfo(const DareSettlementResult& result, bool isEndless);

 private:
  static Task<> GetGlobalRankBoard(Ref<DareSettlementVM> self, bool isEndless);
  void TakeOwnEntry(const TarnwickLeaderboard::Entry& own);

  int m_player = 0;  // whose rank m_curRank is
};

}  // namespace game
