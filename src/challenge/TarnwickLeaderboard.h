// The leaderboards of the game server.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "core/TDerivableSingleton.h"
#include "engine/scene/Task.h"

namespace game {

// Whoever answers for them.
class TarnwickLeaderboard : public TDerivableSingleton<TarnwickLeaderboard> {
 public:
  virtual ~TarnwickLeaderboard() = default;
  virtual void Init(int season) = 0;

  struct Entry {
    int uid = 0;
    std::string name;
    int avatar = 0;
    std::string flag;
    int rank = 0;
    int score = 0;
    std::vector<int> details;
  };
  static inline int CurrentSeason = 1;

  // Each gives none when the server doesn't answer. So far it keeps no leaderboards, and isn't asked.
  virtual Task<std::optional<Entry>> UploadLevelScore(int /*levelID*/, LevelMode, int /*score*/,
                                                      int /*candyCount*/) {
    co_return std::nullopt;
  }
  virtual Task<std::optional<Entry>> DownloadSelfScore(int /*levelID*/, LevelMode) { co_return std::nullopt; }
  virtual Task<std::optional<std::vector<Entry>>> DownloadLevelLeaderboardScores(int /*levelID*/, LevelMode,
                                                                                 int /*start*/, int /*end*/) {
    co_return std::nullopt;
  }
};

class TarnwickLeaderboard_ServerImpl : public TarnwickLeaderboard {
 public:
  void Init(int /*season*/) override {}

 private:
  friend class TDerivableSingleton<TarnwickLeaderboard>;
  TarnwickLeaderboard_ServerImpl() = default;
};

// Ranks that have been fetched.
class LeaderboardDataCache {
 public:
  static void Init() {}
};

// Who the player is on them.
class PlayerInfo {
 public:
  static void Init() {}
};

}  // namespace game
