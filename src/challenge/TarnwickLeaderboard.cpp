/*
 * Asks the server about leaderboards and turns the answers into entries of one common form.
 * AskAboutPlayer serves requests whose answer concerns the player, AskForBoard those for the
 * boards of a season or level. OwnEntry and ListedEntry convert the rows, with the details in the
 * order that LeaderboardEntryData's types read. A failed request ends as an empty optional or
 * false, while some kinds of bad data throw.
 */
#include "challenge/TarnwickLeaderboard.h"

#include "online/AccountManager.h"
#include "online/ServerManager.h"
#include "online/messages/RankMessages.h"

namespace game {

namespace {

using BoardEntry = TarnwickLeaderboard::Entry;

// The data of an answer about the player.
template <class TRespond, class TRequest>
Task<decltype(TRespond::data)> AskAboutPlayer(TRequest request) {
  // The account can change during the wait. An answer for the earlier one must be dropped, because
  // OwnEntry would put the new player's ID and name on it.
  const int asker = PlayerInfo::PlayerID();
  const auto answer = co_await ServerManager::Instance().SendJsonAsync<TRespond>(request).OrNone();
  if (!answer.success || asker != PlayerInfo::PlayerID()) co_return std::nullopt;
  co_return answer.respond.data;
}

// Fits only answers about the current player. Avatar and flag keep their defaults.
BoardEntry OwnEntry(int rank, int score, std::vector<int> details) {
  return {.uid = PlayerInfo::PlayerID(),
          .name = PlayerInfo::Nickname(),
          .rank = rank,
          .score = score,
          .details = std::move(details)};
}
BoardEntry OwnEntry(const GlobalRankData& data) {
  return OwnEntry(data.global_rank, data.score, {data.candy_count});
}
// Two details, mode first, as LevelEntryData::SetDetails reads them; the season's entry has only
// the candy count.
BoardEntry OwnEntry(const LevelRankData& data) {
  return OwnEntry(data.global_rank, data.score, {data.level_mode, data.candy_count});
}

// Serves the rows of ordinary boards and of the challenge. The avatar comes as text: "7" gives 7,
// and what is no number gives 0.
BoardEntry ListedEntry(const auto& row) {
  int avatar = 0;
  if (!ParseInt(row.avatar, avatar)) avatar = 0;
  return {row.uid, row.name, avatar, row.flag, row.rank, row.score, {row.candy_count}};
}

template <class TRespond, class TRequest>
Task<TarnwickLeaderboard::Board> AskForBoard(TRequest request, bool isOfLevel) {
  const auto answer = co_await ServerManager::Instance().SendJsonAsync<TRespond>(request).OrNone();
  // A successful answer can still lack its list. An empty list, though, is a valid board.
  if (!answer.success || !answer.respond.data.entries) co_return std::nullopt;
  std::vector<BoardEntry> board;
  for (const RankEntry& row : *answer.respond.data.entries) {
    // Stricter than ListedEntry: one unreadable avatar makes the whole board fail with an
    // exception.
    if (int avatar; !ParseInt(row.avatar, avatar))
      throw std::runtime_error(Format("The avatar of player {0} is no number.", row.uid));
    board.push_back(ListedEntry(row));
    // ListedEntry has stored the candy count alone, which LevelEntryData would ignore because it
    // expects two values.
    if (isOfLevel) board.back().details = {row.level_mode, row.candy_count};
  }
  co_return board;
}

int ChallengeType(bool isEndless) { return isEndless ? 2 : 1; }

}  // namespace

// Read from AccountManager at each call, so it follows a change of account; the check in
// AskAboutPlayer depends on that.
int PlayerInfo::PlayerID() { return AccountManager::Instance().m_uid; }
std::string PlayerInfo::Nickname() { return AccountManager::Instance().NickName; }

// Has to run before SelfScoreRecord::Init, which prepares TotalSeasons seasons. They count from 1,
// so in season 3 there are three; a development build has just season 0.
void TarnwickLeaderboard::Init(int currentSeason) {
  CurrentSeason = kIsDevelopmentBuild ? 0 : currentSeason;
  TotalSeasons = kIsDevelopmentBuild ? 1 : CurrentSeason;
  Log::Info("Leaderboard init finished");
}

Task<std::optional<TarnwickLeaderboard::AllDatas>> TarnwickLeaderboard_ServerImpl::DownloadAllSelfScores() {
  const GetPlayerAllRankDataRequest request{CurrentSeason};
  const auto data = co_await AskAboutPlayer<GetPlayerAllRankDataRespond>(request);
  if (!data) co_return std::nullopt;
  AllDatas all{OwnEntry(data->global)};
  // data->story brings both modes: Hard goes to smash, anything else to story. A level may
  // therefore come once in each, but twice in one of them throws.
  for (const LevelRankData& level : data->story) {
    auto& entries =
        level.level_mode == static_cast<int>(LevelMode::Hard) ? all.smash_entries : all.story_entries;
    if (!entries.emplace(level.level_id, OwnEntry(level)).second)
      throw std::runtime_error(Format("The player's scores name level {0} twice.", level.level_id));
  }
  co_return all;
}

// This is no coroutine but returns AskForBoard's task directly. The request is passed by value, so
// the task has its own copy after this call has ended.
Task<TarnwickLeaderboard::Board> TarnwickLeaderboard_ServerImpl::DownloadLeaderboardScores(
    int levelID, LevelMode levelMode, Int2 range) {
  if (levelID == 0)
    return AskForBoard<GetGlobalRankDataRespond>(
        GetGlobalRankDataRequest{
            .season_id = CurrentSeason, .is_global = 1, .start_index = range.x, .end_index = range.y},
        false);
  return AskForBoard<GetLevelRankDataRespond>(
      GetLevelRankDataRequest{.season_id = CurrentSeason,
                              .level_id = levelID,
                              .level_mode = static_cast<int>(levelMode),
                              .is_global = 1,
                              .start_index = range.x,
                              .end_index = range.y},
      true);
}

Task<std::optional<BoardEntry>> TarnwickLeaderboard_ServerImpl::DownloadSelfScore(int levelID,
                                                                                  LevelMode levelMode) {
  // Level 0 asks for the whole season, and levelMode plays no part then.
  if (levelID == 0) {
    const GetPlayerGlobalRankDataRequest request{CurrentSeason};
    const auto data = co_await AskAboutPlayer<GetPlayerGlobalRankDataRespond>(request);
    co_return data ? std::optional(OwnEntry(*data)) : std::nullopt;
  }
  const GetPlayerLevelRankDataRequest request{CurrentSeason, levelID, static_cast<int>(levelMode)};
  const auto data = co_await AskAboutPlayer<GetPlayerLevelRankDataRespond>(request);
  co_return data ? std::optional(OwnEntry(*data)) : std::nullopt;
}

Task<std::optional<BoardEntry>> TarnwickLeaderboard_ServerImpl::UploadLevelScore(int levelID,
                                                                                 LevelMode levelMode,
                                                                                 int score, int candyCount) {
  const UploadPlayerScoreRequest request{CurrentSeason, levelID, static_cast<int>(levelMode), score,
                                         candyCount};
  const auto data = co_await AskAboutPlayer<UploadPlayerScoreRespond>(request);
  if (!data) co_return std::nullopt;
  // Built from the answer and not from the arguments, so the entry shows score, mode and candy
  // count as the server reports them.
  co_return OwnEntry(data->my_rank, data->score, {data->level_mode, data->candy_count});
}

Task<std::optional<TarnwickLeaderboard::DareEntryGroup>>
TarnwickLeaderboard_ServerImpl::DownloadDareLeaderboardScores(Int2 range, bool isEndless) {
  const ChallengeDailyRankDataRequest request{range.x, range.y, ChallengeType(isEndless)};
  // Goes through AskAboutPlayer because self_entry belongs to the player who asked. Without a list
  // of entries the own row is dropped as well.
  const auto data = co_await AskAboutPlayer<ChallengeDailyRankDataResponse>(request);
  if (!data || !data->entries) co_return std::nullopt;
  DareEntryGroup group{.self = ListedEntry(data->self_entry)};
  // An unreadable avatar becomes 0 here and doesn't throw.
  for (const DareRankEntry& row : *data->entries) group.entries.push_back(ListedEntry(row));
  co_return group;
}

// Only the success counts: the answer's data isn't read, and a change of account meanwhile makes
// no difference.
Task<bool> TarnwickLeaderboard_ServerImpl::UploadDareScore(int score, bool isEndless) {
  const ChallengeUploadScoreRequest request{score, ChallengeType(isEndless)};
  const auto answer =
      co_await ServerManager::Instance().SendJsonAsync<ChallengeUploadScoreRespond>(request).OrNone();
  co_return answer.success;
}

}  // namespace game
