#pragma once

#include <memory>
#include <vector>

#include "challenge/LeaderboardEntryData.h"
#include "engine/interface/Sprite.h"
#include "engine/scene/Task.h"
#include "level/SettlementResult.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// The result of the level that has just ended, and its leaderboard.
class SettlementVM : public ViewModelBase {
 public:
  TBindableValue<bool> IsHelpMode, IsWin{true};
  TBindableValue<int> Chapter, Level;
  TBindableValue<int> CandyCount, CandyScore, ComboCount, CoinCount, EnemyKillCount, EliteKillCount;
  TBindableValue<int> Score, EarlierScore;
  TBindableValue<float> LevelModeFactor;
  TBindableValue<game::Grade> Grade;
  TBindableValue<std::shared_ptr<Sprite>> GradeIcon, Background;

  TBindableValue<bool> HasLeaderboard, IsWaitingRankInfo, IsRankUp;
  TBindableValue<std::shared_ptr<const std::vector<TarnwickLeaderboard::Entry>>> RankBoard;  // the first ten
  TBindableValue<std::shared_ptr<const LevelEntryData>> SelfRank;
  // Both are set before SelfRank.
  int Cup = 0;            // of that rank; 0 for none
  bool IsCupNew = false;  // the level hasn't had such a good one yet

  // Fills it, and begins to fetch the leaderboard. Nothing while the level isn't over.
  void GetInfo();

 private:
  static Task<> GetGlobalRankBoard(Ref<SettlementVM> self);
  void TakeOwnEntry(int levelID, bool isStory, const std::optional<TarnwickLeaderboard::Entry>& entry);

  LevelMode levelMode = LevelMode::Easy;
};

}  // namespace game
