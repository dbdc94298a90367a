/*
 * Keeps the player's own entries by season, level and mode, and derives trophies and cups from
 * their ranks. Init prepares empty entries for the known seasons and then fetches the current
 * season's scores in the background. What that doesn't bring is fetched when an AutoRefresh method
 * first asks for it. Server answers enter through the two Update methods, which change the kept
 * entries in place. TarnwickLeaderboard::Init has to run earlier, because it sets the seasons.
 */
#include "challenge/SelfScoreRecord.h"

#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "savedata/GameDataTool.h"

namespace game {

namespace {
const SeasonInfo* SeasonRow(int seasonID) {
  return CfgManager::GetTable<SeasonInfoTable>().GetRecord(seasonID);
}
// UpdateTime tells an entry that was asked for in vain from a new one, so AutoRefresh doesn't
// repeat a request that brought nothing.
bool WasNeverAskedFor(const LeaderboardEntryData& entry) { return entry.IsEmpty && entry.UpdateTime == 0; }
const char* TrueOrFalse(bool value) { return value ? "True" : "False"; }
}  // namespace

void SelfScoreRecord::Init() {
  // From here on, answers requested for the earlier account are dropped: FetchAll and Refresh
  // compare this counter before and after their wait.
  ++m_loadedAccounts;
  IsInit = false;
  defaultLevelEntryData.userID = PlayerInfo::PlayerID();
  defaultLevelEntryData.name = PlayerInfo::Nickname();
  // A development build has only season 0, others count from 1: three seasons are 1, 2 and 3. A
  // missing row ends Init before anything is fetched.
  for (int i = 0; i < TarnwickLeaderboard::TotalSeasons; ++i)
    if (const int season = TarnwickLeaderboard::kIsDevelopmentBuild ? i : i + 1; !PrepareSeason(season))
      return Log::Error("SeasonInfo lacks season {0}.", season);
  FetchAll();
}

// Replaces what was kept of the season, trophies included. Without a row the season still exists,
// but has no levels.
bool SelfScoreRecord::PrepareSeason(int seasonID) {
  SeasonData& season = seasonDatas[seasonID] = {.SeasonID = seasonID};
  const SeasonInfo* row = SeasonRow(seasonID);
  if (!row) return false;
  for (const Int2 range : row->LevelID)
    for (int level = range.x; level <= range.y; ++level) {
      season.levelEntryDatas_Story[level] = EmptyEntry(level, LevelMode::Easy);
      season.levelEntryDatas_Smash[level] = EmptyEntry(level, LevelMode::Hard);
    }
  return true;
}

Task<> SelfScoreRecord::FetchAll() {
  // Both are taken before the wait, since they can change until the answer comes.
  const int account = m_loadedAccounts, season = TarnwickLeaderboard::CurrentSeason;
  const auto all = co_await TarnwickLeaderboard::Instance().DownloadAllSelfScores();
  if (account != m_loadedAccounts) co_return;
  if (!all) co_return Log::Info("The player's own scores haven't come; they are fetched one by one.");
  UpdateGlobalEntryData(season, true, all->global_entry, 0);
  for (const auto& [level, entry] : all->story_entries)
    UpdateLevelEntryData(season, level, true, true, entry, 0);
  for (const auto& [level, entry] : all->smash_entries)
    UpdateLevelEntryData(season, level, false, true, entry, 0);
  IsInit = true;
}

// An answer without an entry is passed on too and counts as an update. False means only that
// another account was loaded meanwhile.
Task<bool> SelfScoreRecord::Refresh(bool isGlobal, int seasonID, int levelID, bool isStoryMode) {
  const int account = m_loadedAccounts;
  const Entry entry = co_await TarnwickLeaderboard::Instance().DownloadSelfScore(levelID, isStoryMode);
  if (account != m_loadedAccounts) co_return false;
  if (levelID == 0)
    UpdateGlobalEntryData(seasonID, isGlobal, entry, 0);
  else
    UpdateLevelEntryData(seasonID, levelID, isStoryMode, isGlobal, entry, 0);
  co_return true;
}

bool SelfScoreRecord::IsInSeason(int seasonID, int levelID) {
  const SeasonInfo* row = SeasonRow(seasonID);
  return row && std::ranges::any_of(row->LevelID,
                                    [=](Int2 range) { return levelID >= range.x && levelID <= range.y; });
}

int SelfScoreRecord::GetMaxLevelCount(int seasonID) {
  const SeasonInfo* row = SeasonRow(seasonID);
  if (!row) return -1;
  int count = 0;
  // Both ends belong to a range, hence the 1: {1, 10} and {15, 15} give 10 + 1 = 11.
  for (const Int2 range : row->LevelID) count += range.y - range.x + 1;
  return count;
}

Task<SelfScoreRecord::GlobalEntry> SelfScoreRecord::GetGlobalEntryDataAutoRefresh(int seasonID) {
  if (WasNeverAskedFor(*GetGlobalEntryData(seasonID))) {
    const bool isRefreshed = co_await Refresh(false, seasonID, 0, true);
    Log::Info("Refresh s{0} global: {1}", seasonID, TrueOrFalse(isRefreshed));
  }
  // Looked up again, because Init can have replaced the entry during the wait.
  co_return GetGlobalEntryData(seasonID);
}

SelfScoreRecord::LevelEntry SelfScoreRecord::EmptyEntry(int levelID, LevelMode mode) const {
  // The cast holds because LevelEntryData::Clone makes a LevelEntryData. The default entry is
  // empty, so the result still counts as never asked for.
  const auto entry = std::static_pointer_cast<LevelEntryData>(defaultLevelEntryData.Clone());
  entry->levelID = levelID;
  entry->levelMode = mode;
  return entry;
}

SelfScoreRecord::LevelEntry SelfScoreRecord::FindLevelEntry(int seasonID, int levelID,
                                                            bool isStoryMode) const {
  if (!seasonDatas.contains(seasonID)) return nullptr;
  const SeasonData& season = seasonDatas.at(seasonID);
  const auto& entries = isStoryMode ? season.levelEntryDatas_Story : season.levelEntryDatas_Smash;
  return entries.contains(levelID) ? entries.at(levelID) : nullptr;
}

SelfScoreRecord::LevelEntry SelfScoreRecord::GetLevelEntryData(int seasonID, int levelID,
                                                               bool isStoryMode) const {
  if (!IsInSeason(seasonID, levelID))
    Log::Warning("[{0}] Leaderboard of LevelID '{1}' is invalid. Auto create default data, please check.",
                 "SelfScoreRecord", levelID);
  const LevelEntry entry = FindLevelEntry(seasonID, levelID, isStoryMode);
  // The fallback is a new object each time, so changes to it aren't kept.
  return entry ? entry : EmptyEntry(levelID, LevelMode::Easy);
}

Task<SelfScoreRecord::LevelEntry> SelfScoreRecord::GetLevelEntryDataAutoRefresh(int seasonID, int levelID,
                                                                                bool isStoryMode) {
  // A level that isn't kept causes no download; it goes straight on to the default entry.
  if (const LevelEntry entry = FindLevelEntry(seasonID, levelID, isStoryMode);
      entry && WasNeverAskedFor(*entry)) {
    const bool isRefreshed = co_await Refresh(true, seasonID, levelID, isStoryMode);
    Log::Info("Refresh s{0}-l{1}-story({2}): {3}", seasonID, levelID, TrueOrFalse(isStoryMode),
              TrueOrFalse(isRefreshed));
  }
  co_return GetLevelEntryData(seasonID, levelID, isStoryMode);
}

Task<std::optional<std::vector<SelfScoreRecord::LevelEntry>>> SelfScoreRecord::GetLevelEntryDatasList(
    int seasonID, std::vector<int> chapterID, bool isStoryMode, CancellationSource token) {
  std::vector<LevelEntry> entries;
  for (const int level : chapterID) {
    // A level outside the asked season ends the list, while one that only the current season lacks
    // is skipped. With levels 1, 2, 90, 3 and 90 outside, 3 isn't reached.
    if (!IsInSeason(seasonID, level)) break;
    if (!IsInSeason(TarnwickLeaderboard::CurrentSeason, level)) continue;
    // Checked before each download, not after: a cancel during the last one still gives the full
    // list.
    if (token.IsCancelled()) {
      Log::Info("The operation was canceled.");
      co_return std::nullopt;
    }
    const LevelEntry entry = co_await GetLevelEntryDataAutoRefresh(seasonID, level, isStoryMode);
    entries.push_back(entry);
  }
  co_return entries;
}

SelfScoreRecord::GlobalEntry SelfScoreRecord::UpdateGlobalEntryData(int seasonID, bool isGlobal,
                                                                    const Entry& entry, int rank_friend) {
  if (!seasonDatas.contains(seasonID)) return nullptr;
  const GlobalEntry target = GetGlobalEntryData(seasonID);
  target->UpdateData(entry);
  if (!isGlobal) target->friendRank = rank_friend;
  return target;
}

SelfScoreRecord::LevelEntry SelfScoreRecord::UpdateLevelEntryData(int seasonID, int levelID, bool isStoryMode,
                                                                  bool isGlobal, const Entry& entry,
                                                                  int rank_friend) {
  const LevelEntry target = GetLevelEntryData(seasonID, levelID, isStoryMode);
  target->UpdateData(entry);
  if (!isGlobal) target->friendRank = rank_friend;
  // Judged after the update. The set holds each pair of level and mode once, and a worse rank
  // later doesn't remove it.
  if (IsTrophyRank(target->globalRank)) {
    if (seasonDatas.contains(seasonID))
      seasonDatas.at(seasonID).trophies.emplace(levelID, isStoryMode);
    else
      Log::Error("A trophy can't be counted: season {0} isn't prepared.", seasonID);
  }
  // An index of 0 leaves the stored cup alone. The flag passed on is true for smash mode.
  if (const int cup = CupIndexOfRank(target->globalRank))
    GameDataTool::SetCurrentCupIndex(levelID, !isStoryMode, cup);
  return target;
}

}  // namespace game
