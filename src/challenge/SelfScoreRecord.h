// The player's own places on the leaderboards. So far there are none: the leaderboards come later.
#pragma once

#include <memory>

#include "challenge/LeaderboardEntryData.h"
#include "core/TMonoSingleton.h"

namespace game {

class SelfScoreRecord : public TMonoSingleton<SelfScoreRecord> {
 public:
  // Begins to fetch them, and returns at once.
  void Init() {}

  // Both give the player's entry of a level's board. So far that is the one they were told last.
  std::shared_ptr<const LevelEntryData> UpdateLevelEntryData(
      int /*seasonID*/, int levelID, bool /*isStoryMode*/, bool /*isGlobal*/,
      const std::optional<TarnwickLeaderboard::Entry>& entry, int /*rank_friend*/) {
    return m_last = entry ? std::make_shared<LevelEntryData>(*entry, levelID) : nullptr;
  }
  std::shared_ptr<const LevelEntryData> GetLevelEntryData(int /*seasonID*/, int /*levelID*/,
                                                          bool /*isStoryMode*/) const {
    return m_last;
  }

 private:
  std::shared_ptr<const LevelEntryData> m_last;
};

}  // namespace game
