// The player's own places on the leaderboards, and the trophies and cups that they earn.
#pragma once

#include <memory>
#include <set>
#include "challenge/LeaderboardEntryData.h"
#include "core/TMonoSingleton.h"

namespace game {

class SelfScoreRecord : public TMonoSingleton<SelfScoreRecord> {
 public:
  using Entry = std::optional<TarnwickLeaderboard::Entry>;
  using LevelEntry = std::shared_ptr<LevelEntryData>;
  using GlobalEntry = std::shared_ptr<GlobalEntryData>;

  bool IsInit = false;  // the server has told them all

  // For each account that is loaded. Begins to fetch them, and returns at once.
  void Init();
  static bool IsInSeason(int seasonID, int levelID);
  // -1 when there is no such season.
  static int GetMaxLevelCount(int seasonID);

  // These three throw for a season that Init hasn't prepared.
  int GetTrophyCount(int seasonID) const {
    return static_cast<int>(seasonDatas.at(seasonID).trophies.size());
  }
  GlobalEntry GetGlobalEntryData(int seasonID) const { return seasonDatas.at(seasonID).globalEntryData; }
  // AutoRefresh: an entry that has never been asked for is fetched first.
  Task<GlobalEntry> GetGlobalEntryDataAutoRefresh(int seasonID);

  // Asks the server anew. Level 0 stands for the whole season.
  Task<bool> Refresh(bool isGlobal, int seasonID, int levelID, bool isStoryMode);

  // For a level outside the season an empty one, which isn't kept.
  LevelEntry GetLevelEntryData(int seasonID, int levelID, bool isStoryMode) const;
  Task<LevelEntry> GetLevelEntryDataAutoRefresh(int seasonID, int levelID, bool isStoryMode);
  // Of a chapter's levels, up to the first one outside the season. None when it is cancelled.
  Task<std::optional<std::vector<LevelEntry>>> GetLevelEntryDatasList(int seasonID,
                                                                      std::vector<int> chapterID,
                                                                      bool isStoryMode,
                                                                      CancellationSource token);

  // None for a season that isn't prepared.
  GlobalEntry UpdateGlobalEntryData(int seasonID, bool isGlobal, const Entry& entry, int rank_friend);
  // A level in which the player has been among the first fifty is a trophy.
  LevelEntry UpdateLevelEntryData(int seasonID, int levelID, bool isStoryMode, bool isGlobal,
                                  const Entry& entry, int rank_friend);

 private:
  struct SeasonData {
    GlobalEntry globalEntryData = std::make_shared<GlobalEntryData>();
    std::map<int, LevelEntry> levelEntryDatas_Story, levelEntryDatas_Smash;
    std::set<std::pair<int, bool>> trophies;  // (level, in story mode)
    int SeasonID = 0;
  };
  bool PrepareSeason(int seasonID);
  Task<> FetchAll();
  LevelEntry FindLevelEntry(int seasonID, int levelID, bool isStoryMode) const;
  LevelEntry EmptyEntry(int levelID, LevelMode mode) const;

  std::map<int, SeasonData> seasonDatas;
  LevelEntryData defaultLevelEntryData;
  int m_loadedAccounts = 0;  // tells answers that were meant for an earlier one
};

}  // namespace game
