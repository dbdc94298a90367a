// The leaderboards: uploads scores and downloads boards. It keeps nothing; LeaderboardDataCache and
// SelfScoreRecord do. Each task gives none when no answer came that can be read.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "core/TDerivableSingleton.h"
#include "engine/scene/Task.h"

namespace game {

class TarnwickLeaderboard : public TDerivableSingleton<TarnwickLeaderboard> {
 public:
  struct Entry {
    int uid = 0;
    std::string name;
    int avatar = 0;
    std::string flag;
    int rank = 0;
    int score = 0;
    std::vector<int> details;  // of a level: mode and candies; else only the candies
  };
  // The player's own entries; those of levels by the level's id.
  struct AllDatas {
    Entry global_entry;
    std::map<int, Entry> story_entries, smash_entries;
  };
  struct DareEntryGroup {
    std::vector<Entry> entries;
    Entry self;
  };
  using Board = std::optional<std::vector<Entry>>;

  static constexpr bool kIsDevelopmentBuild = false;  // such a one plays in season 0, apart from all players
  static inline int CurrentSeason = 1, TotalSeasons = 1;
  void Init(int currentSeason);

  // Level 0 is the board of the whole season. Ranges are the first and the last rank, from 1.
  virtual Task<std::optional<AllDatas>> DownloadAllSelfScores() = 0;
  virtual Task<Board> DownloadLeaderboardScores(int levelID, LevelMode levelMode, Int2 range) = 0;
  virtual Task<std::optional<Entry>> DownloadSelfScore(int levelID, LevelMode levelMode) = 0;
  virtual Task<std::optional<Entry>> UploadLevelScore(int levelID, LevelMode levelMode, int score,
                                                      int candyCount) = 0;
  virtual Task<std::optional<DareEntryGroup>> DownloadDareLeaderboardScores(Int2 range, bool isEndless) = 0;
  virtual Task<bool> UploadDareScore(int score, bool isEndless) = 0;

  static LevelMode ModeOfBoard(bool isStoryMode) { return isStoryMode ? LevelMode::Easy : LevelMode::Hard; }
  Task<Board> DownloadGlobalLeaderboardScores(int start, int end) {
    return DownloadLeaderboardScores(0, LevelMode::Easy, {start, end});
  }
  Task<Board> DownloadLevelLeaderboardScores(int levelID, LevelMode levelMode, int start, int end) {
    return DownloadLeaderboardScores(levelID, levelMode, {start, end});
  }
  Task<std::optional<Entry>> DownloadSelfScore(int levelID, bool isStoryMode) {
    return DownloadSelfScore(levelID, ModeOfBoard(isStoryMode));
  }
};

// Each operation is one request to the game server. What it says about the player is dropped when another one
// has logged in meanwhile.
class TarnwickLeaderboard_ServerImpl : public TarnwickLeaderboard {
 public:
  Task<std::optional<AllDatas>> DownloadAllSelfScores() override;
  Task<Board> DownloadLeaderboardScores(int levelID, LevelMode levelMode, Int2 range) override;
  Task<std::optional<Entry>> DownloadSelfScore(int levelID, LevelMode levelMode) override;
  Task<std::optional<Entry>> UploadLevelScore(int levelID, LevelMode levelMode, int score,
                                              int candyCount) override;
  Task<std::optional<DareEntryGroup>> DownloadDareLeaderboardScores(Int2 range, bool isEndless) override;
  Task<bool> UploadDareScore(int score, bool isEndless) override;

 private:
  friend class TDerivableSingleton<TarnwickLeaderboard>;
  TarnwickLeaderboard_ServerImpl() = default;
};

// Who the player is on the boards.
struct PlayerInfo {
  static void Init() {}
  static int PlayerID();
  static std::string Nickname();
};

// 1 is the best of the three; 0 for a rank that earns none.
constexpr int CupIndexOfRank(int rank) {
  return rank < 1 || rank > 1000 ? 0 : rank <= 100 ? 1 : rank <= 500 ? 2 : 3;
}
constexpr bool IsTrophyRank(int rank) { return rank >= 1 && rank <= 50; }

}  // namespace game
