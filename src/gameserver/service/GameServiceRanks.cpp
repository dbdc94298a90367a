// The leaderboards and the challenge. Boards are worked out from the players' files whenever they are asked
// for: the higher score comes first, and of two equal ones the older.
#include "engine/scene/Time.h"
#include "gameserver/service/GameService.h"
#include "online/ServerError.h"

namespace game {

namespace {

constexpr int kSmashMode = 2;  // the two modes below it share the story's board

// Points into the players' records, so a board is good only while the request that built it runs.
// Rank 0 means not on the board; real ranks start at 1.
struct Standing {
  const PlayerFile* player;
  KeptScore best;
  int rank = 0;
};
using Standings = std::vector<Standing>;

// None for a player who isn't on the board.
Standings Rank(const PlayerFiles& players,
               const std::function<std::optional<KeptScore>(const PlayerFile&)>& scoreOf) {
  // Players for whom scoreOf gives nothing are left out, and so are those in the blacklist, who
  // then see themselves as unranked too.
  Standings board;
  for (const auto& [uid, player] : players.All())
    if (const auto score = scoreOf(player); score && !player.in_black_list)
      board.push_back({&player, *score});
  // Negating the score puts the highest first while times still rise. Scores of 500 at time 20,
  // 500 at time 10 and 900 get the ranks 3, 2 and 1.
  std::ranges::stable_sort(board, {},
                           [](const Standing& one) { return std::pair(-one.best.score, one.best.time); });
  // Ranks run on without gaps, and equal scores don't share one.
  for (int rank = 0; Standing & one : board) one.rank = ++rank;
  return board;
}

std::optional<KeptScore> BestOnBoard(const PlayerFile& player, int season, int level, bool isSmash) {
  std::optional<KeptScore> best;
  // Story modes compete with each other: with 300 in mode 0 and 450 in mode 1 the board has 450
  // and names mode 1. Of equal scores the one kept first stays.
  for (const KeptScore& kept : player.scores)
    if (kept.season == season && kept.level == level && (kept.mode == kSmashMode) == isSmash &&
        (!best || kept.score > best->score))
      best = kept;
  return best;
}

// The best score of each board that the player is on.
std::vector<KeptScore> BestsOfSeason(const PlayerFile& player, int season) {
  std::vector<KeptScore> bests;
  // The inner search can't come back empty, as it meets at least the score at hand. Comparing
  // modes is enough to recognise the winner, since KeepIfBetter holds one score for each season,
  // level and mode.
  for (const KeptScore& kept : player.scores)
    if (kept.season == season &&
        BestOnBoard(player, season, kept.level, kept.mode == kSmashMode)->mode == kept.mode)
      bests.push_back(kept);
  return bests;
}

Standings LevelBoard(const PlayerFiles& players, int season, int level, int mode) {
  return Rank(players, [=](const PlayerFile& player) {
    return BestOnBoard(player, season, level, mode == kSmashMode);
  });
}

// Adds in 64 bits and cuts off at the top: 2,000,000,000 and 1,000,000,000 give 2,147,483,647
// instead of overflowing. There is no lower limit because TakeScore admits no negative numbers.
int CappedSum(int a, int b) { return static_cast<int>(std::min<int64_t>(int64_t{a} + b, INT_MAX)); }

Standings SeasonBoard(const PlayerFiles& players, int season) {
  return Rank(players, [=](const PlayerFile& player) {
    // Stays empty until a first score turns up, which keeps players without one off the board.
    std::optional<KeptScore> sum;
    for (const KeptScore& best : BestsOfSeason(player, season)) {
      if (!sum) sum.emplace();
      sum->score = CappedSum(sum->score, best.score);
      sum->candy = CappedSum(sum->candy, best.candy);
      // The sum is as old as its newest part. Of two equal sums, the one that was complete earlier
      // ranks higher.
      sum->time = std::max(sum->time, best.time);
    }
    return sum;
  });
}

// Rank 0 for one who isn't on it.
Standing StandingOf(const Standings& board, const PlayerFile* player) {
  // Compares addresses, so the player must come from the same PlayerFiles as the board and not be
  // a copy.
  const auto found = std::ranges::find(board, player, &Standing::player);
  return found == board.end() ? Standing{player} : *found;
}

// An avatar that is no number would spoil the board for all who load it.
template <class TRow>
TRow RowOf(const Standing& one) {
  TRow row;
  int avatar = 0;
  // The parsed number is only a test; the row gets the text as it was stored.
  row.avatar = ParseInt(one.player->avatar, avatar) ? one.player->avatar : "0";
  row.candy_count = one.best.candy;
  row.name = one.player->nick_name;
  row.flag = one.player->flag;
  row.rank = one.rank;
  row.score = one.best.score;
  row.uid = one.player->uid;
  // Only some row types have this field, and the others skip the line when the template is
  // compiled.
  if constexpr (requires { row.level_mode; }) row.level_mode = one.best.mode;
  return row;
}

// Both ends are ranks and both are included. Asking for 1 to 10 on a board of three gives three
// rows, and a range beyond the end gives none.
template <class TRow>
std::vector<TRow> RowsOf(const Standings& board, int first, int last) {
  std::vector<TRow> rows;
  for (const Standing& one : board)
    if (one.rank >= first && one.rank <= last) rows.push_back(RowOf<TRow>(one));
  return rows;
}

// Without a score it has -1 candies.
LevelRankData LevelRankOf(const PlayerFiles& players, const PlayerFile* player, int season, int level,
                          int mode) {
  const Standing own = StandingOf(LevelBoard(players, season, level, mode), player);
  if (own.rank == 0) return {.candy_count = -1, .level_id = level, .level_mode = mode};
  // The mode is that of the best score. On the story's board it can differ from the mode that was
  // asked for.
  return {own.best.candy, own.rank, level, own.best.mode, own.best.score, own.rank};
}

GlobalRankData SeasonRankOf(const PlayerFiles& players, const PlayerFile* player, int season) {
  const Standing own = StandingOf(SeasonBoard(players, season), player);
  // For a player who isn't on the board the rank is 0 and the other values are the defaults of an
  // empty score.
  return {.candy_count = own.best.candy, .global_rank = own.rank, .score = own.best.score};
}

// Serves both lists of scores: story scores leave challenge and day at their defaults, challenge
// scores leave season and level. The returned test keeps its own copy of the score, since it is
// used after this call has ended.
auto IsSameContest(const KeptScore& a) {
  return [a](const KeptScore& b) {
    return a.season == b.season && a.level == b.level && a.mode == b.mode && a.challenge == b.challenge &&
           a.day == b.day;
  };
}

// Keeps at most one score for each contest, on which the searches above rely. An equal score
// changes nothing, so the older time and with it the better place in a tie remain. Candies go with
// their score and aren't compared.
void KeepIfBetter(std::vector<KeptScore>& scores, const KeptScore& fresh) {
  const auto old = std::ranges::find_if(scores, IsSameContest(fresh));
  if (old == scores.end())
    scores.push_back(fresh);
  else if (fresh.score > old->score)
    *old = fresh;
}

// Counts days by local time, so a new day starts at local midnight. With an offset of 3600, second
// 84,600 becomes 88,200 and already belongs to day 1, though in UTC it is still day 0.
int64_t DayOf(int64_t unixSeconds) {
  constexpr int64_t kDay = 24 * 3600;
  return (unixSeconds + Time::ZoneOffset(unixSeconds)) / kDay;
}

}  // namespace

GetGlobalRankDataRespond GameService::GetSeasonBoard(const GetGlobalRankDataRequest& request) {
  return {.code = ServerError::SUCCESS,
          .data = {RowsOf<RankEntry>(SeasonBoard(m_players, request.season_id), request.start_index,
                                     request.end_index)}};
}

GetGlobalRankDataRespond GameService::GetLevelBoard(const GetLevelRankDataRequest& request) {
  const Standings board = LevelBoard(m_players, request.season_id, request.level_id, request.level_mode);
  return {.code = ServerError::SUCCESS,
          .data = {RowsOf<RankEntry>(board, request.start_index, request.end_index)}};
}

GetPlayerGlobalRankDataRespond GameService::GetOwnSeasonRank(const GetPlayerGlobalRankDataRequest& request) {
  return {.code = ServerError::SUCCESS, .data = SeasonRankOf(m_players, m_caller, request.season_id)};
}

GetPlayerLevelRankDataRespond GameService::GetOwnLevelRank(const GetPlayerLevelRankDataRequest& request) {
  return {.code = ServerError::SUCCESS,
          .data = LevelRankOf(m_players, m_caller, request.season_id, request.level_id, request.level_mode)};
}

GetPlayerAllRankDataRespond GameService::GetOwnRanks(const GetPlayerAllRankDataRequest& request) {
  PlayerRanks data{SeasonRankOf(m_players, m_caller, request.season_id)};
  // One entry for each board with a score of the player, so a level can appear twice, for story
  // and smash. Each entry ranks all players anew.
  for (const KeptScore& best : BestsOfSeason(*m_caller, request.season_id))
    data.story.push_back(LevelRankOf(m_players, m_caller, best.season, best.level, best.mode));
  return {.code = ServerError::SUCCESS, .data = data};
}

GetPlayerLevelRankDataRespond GameService::TakeScore(const UploadPlayerScoreRequest& request) {
  // The names are bound by position and have to follow the order of the fields in the request's
  // record.
  const auto [season, level, mode, score, candy] = request;
  // Rank negates scores and CappedSum guards only the top, so negative values must not get into
  // the files.
  if (level < 1 || mode < 0 || mode > kSmashMode || score < 0 || candy < 0)
    return {.code = ServerError::DORV_INVALID_PARAMETER};
  KeepIfBetter(
      m_caller->scores,
      {.season = season, .level = level, .mode = mode, .score = score, .candy = candy, .time = Now()});
  // The rank comes from the best score kept, which may be an older one than that just sent. Saving
  // comes first, and a failed write still leaves the score in memory and in this rank.
  return {.code = Save().code, .data = LevelRankOf(m_players, m_caller, season, level, mode)};
}

ChallengeConfigDataResponse GameService::GetChallenge(const ChallengeConfigDataRequest&) {
  return {.code = ServerError::SUCCESS, .data = m_challenge};
}

ChallengeDailyRankDataResponse GameService::GetChallengeBoard(const ChallengeDailyRankDataRequest& request) {
  // A pattern to search with, not a result. Because the day is part of it, the board starts empty
  // each day while older scores stay in the files.
  const KeptScore today{.challenge = m_challenge.map_id, .day = DayOf(Now()), .mode = request.type};
  const Standings board = Rank(m_players, [&](const PlayerFile& player) {
    const auto kept = std::ranges::find_if(player.challengeScores, IsSameContest(today));
    return kept == player.challengeScores.end() ? std::nullopt : std::optional(*kept);
  });
  // The caller's own row is added whatever range was asked for, with rank 0 if there is no score
  // today.
  return {.code = ServerError::SUCCESS,
          .data = {{RowsOf<DareRankEntry>(board, request.start, request.end),
                    RowOf<DareRankEntry>(StandingOf(board, m_caller))}}};
}

CommonRespond GameService::TakeChallengeScore(const ChallengeUploadScoreRequest& request) {
  if (request.score < 0 || (request.type != 1 && request.type != 2))
    return {.code = ServerError::DORV_INVALID_PARAMETER};
  // The type is stored as the mode, so each type has a board of its own. The first score of a new
  // day is added beside yesterday's instead of competing with it.
  KeepIfBetter(m_caller->challengeScores, {.challenge = m_challenge.map_id,
                                           .day = DayOf(Now()),
                                           .mode = request.type,
                                           .score = request.score,
                                           .time = Now()});
  return Save();
}

}  // namespace game
