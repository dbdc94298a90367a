#pragma once

#include "challenge/DareSettlementResult.h"
#include "challenge/LeaderboardEntryData.h"
#include "engine/interface/Image.h"
#include "ui/binding/BindableProperty.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// The result of a run and the challenge's board. It remembers the player's rank from one result to the next.
class DareSettlementVM : public ViewModelBase {
 public:
  TBindableValue<bool> IsWin{true}, IsWaitingRankInfo, IsShowRewardBox, IsRankUp;
  TBindableValue<std::shared_ptr<Sprite>> GradeIcon, Background;
  TBindableValue<int> RoundScore, CandyScore, ComboCount, CoinCount, EnemyKillCount, EliteKillCount, Score;
  TBindableValue<std::shared_ptr<const std::vector<TarnwickLeaderboard::Entry>>> RankBoard;  // the first ten
  TBindableValue<std::shared_ptr<const DareEntryData>> SelfRank;
  TBindableValue<int> m_curRank;
  int Cup = 0;  // of that rank; 0 for none. Set before SelfRank, like the next one
  bool IsCupNew = false;

  // Fills it, uploads the score and begins to fetch the board. Nothing while the run isn't over.
  void GetInfo(const DareSettlementResult& result, bool isEndless);

 private:
  static Task<> GetGlobalRankBoard(Ref<DareSettlementVM> self, bool isEndless);
};

}  // namespace game
