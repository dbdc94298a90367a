// Leaderboards and the challenge.
#pragma once

#include <optional>
#include <vector>

#include "online/messages/CommonMessages.h"

namespace game {

struct ChallengeConfigDataRequest : EmptyRequest {};
// level_config is JSON inside a string: it has to be parsed a second time, into
// LevelBasicConfigResp.
struct ChallengeData {
  std::string map_id;
  std::string map_info;  // the map's terrain as text
  std::string enemy;     // its waves as text
  std::vector<int> card_list;
  std::string level_config;  // JSON
  FIELDS(ChallengeData, map_id, map_info, enemy, card_list, level_config)
};
using ChallengeConfigDataResponse = Respond<ChallengeData>;

// What level_config holds.
struct LevelBasicConfigResp {
  int maxHealth = 0;  // 0: none of the four numbers is given
  int startCoins = 0;
  int scorePerRound = 0;
  int reviveHealth = 0;
  // For example "3*2*5*90" is trap 3 at row 2, column 5, turned by 90 degrees.
  std::vector<std::string> propPresetTraps;  // "trap*row*column*degrees"
  std::vector<int> banTraps;
  // For example "10*500" gives round 10 the score 500.
  std::vector<std::string> specialRoundScore;  // "round*score"
  FIELDS(LevelBasicConfigResp, maxHealth, startCoins, scorePerRound, reviveHealth, propPresetTraps, banTraps,
         specialRoundScore)
};

// A row of the global list and of a level's list alike, since both answers use RankPage.
struct RankEntry {
  std::string avatar;
  int candy_count = 0;
  std::string name;
  std::string flag;
  int rank = 0;
  int score = 0;
  int uid = 0;
  int level_mode = 0;
  FIELDS(RankEntry, avatar, candy_count, name, flag, rank, score, uid, level_mode)
};
struct GlobalRankData {
  int candy_count = 0;
  int global_rank = 0;
  int score = 0;
  int level_mode = 0;
  FIELDS(GlobalRankData, candy_count, global_rank, score, level_mode)
};
struct LevelRankData {
  int candy_count = 0;
  int global_rank = 0;
  int level_id = 0;
  int level_mode = 0;
  int score = 0;
  int my_rank = 0;
  FIELDS(LevelRankData, candy_count, global_rank, level_id, level_mode, score, my_rank)
};
// Like RankEntry without level_mode; the challenge's lists are told apart by the request's type
// instead.
struct DareRankEntry {
  std::string avatar;
  int candy_count = 0;
  std::string flag;
  std::string name;
  int rank = 0;
  int score = 0;
  int uid = 0;
  FIELDS(DareRankEntry, avatar, candy_count, flag, name, rank, score, uid)
};

// is_global is an int, so the JSON carries a number and not true or false.
struct GetGlobalRankDataRequest {
  int season_id = 0;
  int is_global = 0;
  std::vector<int> friend_ids;
  int start_index = 0;
  int end_index = 0;
  FIELDS(GetGlobalRankDataRequest, season_id, is_global, friend_ids, start_index, end_index)
};
// The level is named by level_id and level_mode together; the rest is as in the global request,
// and so is the type of the answer.
struct GetLevelRankDataRequest {
  int season_id = 0;
  int level_id = 0;
  int level_mode = 0;
  int is_global = 0;
  std::vector<int> friend_ids;
  int start_index = 0;
  int end_index = 0;
  FIELDS(GetLevelRankDataRequest, season_id, level_id, level_mode, is_global, friend_ids, start_index,
         end_index)
};
// Two steps to the rows: first the answer's code, then whether entries is there at all, which
// differs from an empty list.
struct RankPage {
  std::optional<std::vector<RankEntry>> entries;
  FIELDS(RankPage, entries)
};
using GetGlobalRankDataRespond = Respond<RankPage>;
using GetLevelRankDataRespond = GetGlobalRankDataRespond;

// The data in the answer may be absent, which isn't the same as a record with rank 0.
struct GetPlayerGlobalRankDataRequest {
  int season_id = 0;
  FIELDS(GetPlayerGlobalRankDataRequest, season_id)
};
using GetPlayerGlobalRankDataRespond = Respond<std::optional<GlobalRankData>>;

struct GetPlayerLevelRankDataRequest {
  int season_id = 0;
  int level_id = 0;
  int level_mode = 0;
  FIELDS(GetPlayerLevelRankDataRequest, season_id, level_id, level_mode)
};
using GetPlayerLevelRankDataRespond = Respond<std::optional<LevelRankData>>;

struct GetPlayerAllRankDataRequest {
  int season_id = 0;
  FIELDS(GetPlayerAllRankDataRequest, season_id)
};
// One answer brings the global rank and a list for the levels, in which each entry names its level
// by level_id and level_mode.
struct PlayerRanks {
  GlobalRankData global;
  std::vector<LevelRankData> story;
  FIELDS(PlayerRanks, global, story)
};
using GetPlayerAllRankDataRespond = Respond<std::optional<PlayerRanks>>;

// Answered with the same type as a request for the level's rank, so one reader serves both.
struct UploadPlayerScoreRequest {
  int season_id = 0;
  int level_id = 0;
  int level_mode = 0;
  int score = 0;
  int candy_count = 0;
  FIELDS(UploadPlayerScoreRequest, season_id, level_id, level_mode, score, candy_count)
};
using UploadPlayerScoreRespond = GetPlayerLevelRankDataRespond;

struct ChallengeDailyRankDataRequest {
  int start = 0;
  int end = 0;
  int type = 0;  // 2: the endless challenge, 1: the other
  FIELDS(ChallengeDailyRankDataRequest, start, end, type)
};
// Both the page and its entries are optional and need a check each. self_entry isn't: in a fresh
// record it is there with uid 0 and rank 0.
struct DareRankPage {
  std::optional<std::vector<DareRankEntry>> entries;
  DareRankEntry self_entry;
  FIELDS(DareRankPage, entries, self_entry)
};
using ChallengeDailyRankDataResponse = Respond<std::optional<DareRankPage>>;
struct ChallengeUploadScoreRequest {
  int score = 0;
  int type = 0;
  FIELDS(ChallengeUploadScoreRequest, score, type)
};
struct ChallengeUploadScoreRespond : CommonRespond {};

}  // namespace game
