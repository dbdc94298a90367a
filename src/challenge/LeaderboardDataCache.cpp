/*
 * Serves leaderboards from memory and downloads them only when they are stale or the caller
 * insists. A download is turned into rows, and on the way TakeRows passes the player's own row on
 * to SelfScoreRecord. Boards are handed out as shared pointers and refilled in place, so whoever
 * holds one sees later updates. Init empties the cache, sets the refresh time and lets
 * SelfScoreRecord start anew when an archive is loaded.
 */
#include "challenge/LeaderboardDataCache.h"

#include "challenge/SelfScoreRecord.h"
#include "config/GlobalSetting.h"
#include "core/EventManager_.h"
#include "core/TimeManager.h"
#include "core/events/ArchiveEvent.h"

namespace game {

namespace {

constexpr const char* kCacheName = "LeaderboardDataCache";

// Places count from 1 in the order of the download, and only a board that isn't global stores them
// as friendRank. Level 0 makes season rows, other levels make level rows.
std::vector<std::shared_ptr<CandyScoreEntryDataBase>> TakeRows(
    const std::vector<TarnwickLeaderboard::Entry>& entries, int levelID, bool isStoryMode, bool isGlobal) {
  const int season = TarnwickLeaderboard::CurrentSeason;
  std::vector<std::shared_ptr<CandyScoreEntryDataBase>> rows;
  for (const TarnwickLeaderboard::Entry& entry : entries) {
    const int place = static_cast<int>(rows.size()) + 1;
    const bool isOwn = entry.uid == PlayerInfo::PlayerID();
    if (levelID == 0) {
      if (isOwn) SelfScoreRecord::Instance().UpdateGlobalEntryData(season, isGlobal, entry, place);
      rows.push_back(std::make_shared<GlobalEntryData>(entry));
    } else {
      if (isOwn)
        SelfScoreRecord::Instance().UpdateLevelEntryData(season, levelID, isStoryMode, isGlobal, entry,
                                                         place);
      rows.push_back(std::make_shared<LevelEntryData>(entry, levelID));
    }
    if (!isGlobal) rows.back()->friendRank = place;
  }
  return rows;
}

}  // namespace

void LeaderboardDataCache::Init() {
  m_boards.clear();
  dareLeaderboardDataCache = std::make_shared<DareLeaderboardData>();
  refreshTime = GlobalSetting::Get().LeaderboardRefreshTime;
  EventManager_::Instance().AddEventListener<ArchiveEvent::Load>(
      {&SelfScoreRecord::Instance(), &SelfScoreRecord::Init});
}

// A board counts as loaded even if its list is empty. With a refresh time of 60, one loaded at 100
// is fresh up to and including 160.
bool LeaderboardDataCache::IsFresh(const auto& board) const {
  return board.entries && TimeManager::Instance().TotalTime() <= board.lastUpdateTime + refreshTime;
}

Task<std::shared_ptr<LeaderboardDataCache::LeaderboardData>> LeaderboardDataCache::GetLevelLeaderboardData(
    int levelID, bool isStoryMode, bool isGlobal, bool forceUpdate) {
  if (levelID != 0 && !SelfScoreRecord::IsInSeason(TarnwickLeaderboard::CurrentSeason, levelID))
    co_return nullptr;
  // A board that exists already is reused. The local pointer keeps it alive across the downloads,
  // even if Init clears the map meanwhile.
  const auto board =
      m_boards.try_emplace({levelID, isStoryMode, isGlobal}, std::make_shared<LeaderboardData>())
          .first->second;
  if (forceUpdate || !IsFresh(*board)) {
    Log::Info("[{0}] Loading leaderboard datas", kCacheName);
    const auto entries = co_await TarnwickLeaderboard::Instance().DownloadLeaderboardScores(
        levelID, TarnwickLeaderboard::ModeOfBoard(isStoryMode), {1, GlobalSetting::Get().RankCount});
    // Only a successful download sets the time, so a stale board is asked for again by the next
    // call after a failure.
    if (entries)
      *board = {TakeRows(*entries, levelID, isStoryMode, isGlobal), TimeManager::Instance().TotalTime()};
    // Nothing else tells the player's own place in the season to those who aren't listed.
    if (entries && levelID == 0 &&
        !std::ranges::count(*entries, PlayerInfo::PlayerID(), &TarnwickLeaderboard::Entry::uid))
      co_await SelfScoreRecord::Instance().Refresh(true, TarnwickLeaderboard::CurrentSeason, 0, isStoryMode);
  }
  Log::Info("[{0}] Finish loading", kCacheName);
  co_return board;
}

Task<std::shared_ptr<LeaderboardDataCache::DareLeaderboardData>> LeaderboardDataCache::GetDareLeaderboardData(
    bool isEndLess, bool forceUpdate) {
  const auto board = dareLeaderboardDataCache;
  if (forceUpdate || !IsFresh(*board)) {
    Log::Info("[{0}] Loading challenge leaderboard datas", kCacheName);
    const auto group = co_await TarnwickLeaderboard::Instance().DownloadDareLeaderboardScores(
        {1, GlobalSetting::Get().RankCount}, isEndLess);
    if (group) {
      // Starts a new list, so that no rows of the last download remain.
      board->entries.emplace();
      for (const auto& entry : group->entries)
        board->entries->push_back(std::make_shared<DareEntryData>(entry));
      board->self = std::make_shared<DareEntryData>(group->self);
      board->lastUpdateTime = TimeManager::Instance().TotalTime();
    }
  }
  Log::Info("[{0}] Finish loading", kCacheName);
  co_return board;
}

}  // namespace game
