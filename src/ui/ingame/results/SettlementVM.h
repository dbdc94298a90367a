#pragma once

#include "engine/scene/Task.h"
#include "level/SettlementResult.h"
#include "ui/ingame/results/ResultVM.h"

namespace game {

// The result of the level that has just ended, and its leaderboard.
class SettlementVM : public ResultVM {
 public:
  TBindableValue<int> Chapter, Level, CandyCount, EarlierScore;
  TBindableValue<float> LevelModeFactor;
  TBindableValue<game::Grade> Grade;

  // Fills it, and begins to fetch the leaderboard. Nothing while the level isn't over.
  void GetInfo();

 private:
  static Task<> GetGlobalRankBoard(Ref<SettlementVM> self);
  void TakeOwnEntry(int levelID, bool isStory, const std::optional<TarnwickLeaderboard::Entry>& entry);

  LevelMode levelMode = LevelMode::Easy;
};

}  // namespace game
