// Small tables of the whole game: when features open, tips, profiles, seasons.
#pragma once

#include "config/Table.h"

namespace game {

// The levels whose pass opens each feature. The game reads the row "Function".
struct FunctionStartSetting {
  std::string ID;
  int TrapLabUnlockLevel = 0;
  int CardUnlockLevel = 0;  // 0: open from the start
  int CandyRewardUnlockLevel = 0;
  int ChallengeUnlockLevel = 0;
  int PiggyUnlockLevel = 0;
  int TryUseUnlockLevel = 0;
  int GoldPackUnlockLevel = 0;
  int TurnTableUnlockLevel = 0;
  // Coin bags: their first round, the least rounds between two, the most coins the player may hold.
  int GoldPackStartRound = 0;
  int GoldPackRoundInterval = 0;
  int GoldPackRespCoin = 0;
  int NewPlayerRewardsUnlockLevel = 0;
  int AccelerateUnlockLevel = 0;
  int HomeBtnUnlockLevelA = 0;
  int HomeBtnUnlockLevelB = 0;
  FIELDS(FunctionStartSetting, ID, TrapLabUnlockLevel, CardUnlockLevel, CandyRewardUnlockLevel,
         ChallengeUnlockLevel, PiggyUnlockLevel, TryUseUnlockLevel, GoldPackUnlockLevel, TurnTableUnlockLevel,
         GoldPackStartRound, GoldPackRoundInterval, GoldPackRespCoin, NewPlayerRewardsUnlockLevel,
         AccelerateUnlockLevel, HomeBtnUnlockLevelA, HomeBtnUnlockLevelB)

  static const FunctionStartSetting& Get();
};
using FunctionStartSettingTable = Table<FunctionStartSetting, std::string>;

// Tips of the loading screen, in rising order of their levels.
struct Tips {
  int ID = 0;
  std::string Content;
  int StartShowLevel = 0;
  FIELDS(Tips, ID, Content, StartShowLevel)
};
using TipsTable = Table<Tips, int>;

struct FlagsConfig {
  std::string Name;
  FIELDS(FlagsConfig, Name)
};
using FlagsConfigTable = Table<FlagsConfig, std::string>;

struct AvatarConfig {
  int ID = 0;
  std::vector<std::string> Path;  // atlas, sprite
  FIELDS(AvatarConfig, ID, Path)
};
using AvatarConfigTable = Table<AvatarConfig, int>;

struct SeasonInfo {
  int ID = 0;
  std::string LeaderboardPrefix;
  std::vector<Int2> LevelID;  // ranges, both ends included
  int MaxChapterID = 0;
  FIELDS(SeasonInfo, ID, LeaderboardPrefix, LevelID, MaxChapterID)

  // First and last level ids of the current season.
  static std::vector<Int2> CurrentLevels();
};
using SeasonInfoTable = Table<SeasonInfo, int>;

struct MultiChannelConfig {
  int Channel = 0;
  FIELDS(MultiChannelConfig, Channel)
};
using MultiChannelConfigTable = Table<MultiChannelConfig, int>;

struct Account {
  int Index = 0;
  int ID = 0;
  int Coin = 0;
  int Nut = 0;
  FIELDS(Account, Index, ID, Coin, Nut)
};
using AccountTable = Table<Account, int>;

}  // namespace game
