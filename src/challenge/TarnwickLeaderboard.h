// The leaderboards of the game server.
#pragma once

#include "core/TDerivableSingleton.h"

namespace game {

// Whoever answers for them.
class TarnwickLeaderboard : public TDerivableSingleton<TarnwickLeaderboard> {
 public:
  virtual ~TarnwickLeaderboard() = default;
  virtual void Init(int season) = 0;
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
