// Rows of leaderboards, as screens show them.
#pragma once

#include <string>

#include "challenge/TarnwickLeaderboard.h"

namespace game {

class LeaderboardEntryData {
 public:
  LeaderboardEntryData() = default;
  explicit LeaderboardEntryData(const TarnwickLeaderboard::Entry& entry)
      : userID(entry.uid),
        globalRank(entry.rank),
        score(entry.score),
        name(entry.name),
        avatar(entry.avatar),
        flag(entry.flag) {}

  int userID = 0;
  int globalRank = 0;  // 0: none
  int score = 0;
  std::string name;
  int avatar = 0;
  std::string flag;
};

class LevelEntryData : public LeaderboardEntryData {
 public:
  LevelEntryData() = default;
  LevelEntryData(const TarnwickLeaderboard::Entry& entry, int levelID)
      : LeaderboardEntryData(entry), levelID(levelID) {}

  int levelID = 0;
};

}  // namespace game
