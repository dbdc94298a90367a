#pragma once

#include <memory>
#include <vector>

#include "challenge/LeaderboardEntryData.h"
#include "engine/interface/Sprite.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

// What the results of a level and of the challenge both tell.
class ResultVM : public ViewModelBase {
 public:
  TBindableValue<bool> IsHelpMode, IsWin{true};
  TBindableValue<int> CandyScore, ComboCount, CoinCount, EnemyKillCount, EliteKillCount, Score;
  TBindableValue<std::shared_ptr<Sprite>> GradeIcon, Background;

  TBindableValue<bool> HasLeaderboard{true}, IsWaitingRankInfo, IsRankUp;
  TBindableValue<std::shared_ptr<const std::vector<TarnwickLeaderboard::Entry>>> RankBoard;  // the first ten
  TBindableValue<std::shared_ptr<const LeaderboardEntryData>> SelfRank;
  // Both are set before SelfRank.
  int Cup = 0;  // of that rank; 0 for none
  bool IsCupNew = false;

 protected:
  void ForgetRank() {
    IsRankUp = IsCupNew = false;
    Cup = 0;
    SelfRank = nullptr;
  }

  void TakeRank(std::shared_ptr<const LeaderboardEntryData> entry, int rankBefore) {
    IsRankUp = entry->globalRank > 0 && entry->globalRank < rankBefore;
    SelfRank = std::move(entry);
  }

  // A SettlementResult or a DareSettlementResult.
  void TakeResult(const auto& result) {
    IsWin = result.IsWin;
    ComboCount = result.ComboCount;
    CoinCount = result.LeftCoins;
    EnemyKillCount = result.NormalEnemyKillCount;
    EliteKillCount = result.EliteKillCount;
    Score = result.Score;
    Background = UISpriteResources::LoadSprite("Grade", result.IsWin ? "bg_pass" : "bg_fail");
  }
};

}  // namespace game
