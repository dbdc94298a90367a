// The boards that have been downloaded, served again while they are fresh. The player's own rows go on to
// SelfScoreRecord. A download that fails leaves a board as it was.
#pragma once

#include <tuple>
#include "challenge/LeaderboardEntryData.h"
#include "core/TMonoSingleton.h"

namespace game {

class LeaderboardDataCache : public TMonoSingleton<LeaderboardDataCache> {
 public:
  template <class TEntry>
  struct Board {
    std::optional<std::vector<std::shared_ptr<TEntry>>> entries;  // none until it has been loaded
    float lastUpdateTime = -1;                                    // by TimeManager's total time
  };
  using LeaderboardData = Board<CandyScoreEntryDataBase>;
  struct DareLeaderboardData : Board<DareEntryData> {
    std::shared_ptr<DareEntryData> self;
  };

  void Init();
  // Of the whole season. Without isGlobal: among friends.
  Task<std::shared_ptr<LeaderboardData>> GetBaseLeaderboardData(bool isGlobal, bool forceUpdate) {
    return GetLevelLeaderboardData(0, true, isGlobal, forceUpdate);
  }
  // None for a level outside the season.
  Task<std::shared_ptr<LeaderboardData>> GetLevelLeaderboardData(int levelID, bool isStoryMode, bool isGlobal,
                                                                 bool forceUpdate);
  // Both kinds of challenge share one record.
  Task<std::shared_ptr<DareLeaderboardData>> GetDareLeaderboardData(bool isEndLess, bool forceUpdate);

 private:
  bool IsFresh(const auto& board) const;

  std::map<std::tuple<int, bool, bool>, std::shared_ptr<LeaderboardData>>
      m_boards;  // by level, story, global
  std::shared_ptr<DareLeaderboardData> dareLeaderboardDataCache = std::make_shared<DareLeaderboardData>();
  float refreshTime = 0;
};

}  // namespace game
