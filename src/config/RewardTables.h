// Rewards of milestones and days, and the achievements.
#pragma once

#include "config/Table.h"

namespace game {

// Rewards for the candy kept in all levels. Ids run from 0 without a gap, needed counts rise.
struct CandyCountRewardInfoConfig {
  int ID = 0;
  std::string Level;
  int NeededCount = 0;
  int PackID = 0;
  FIELDS(CandyCountRewardInfoConfig, ID, Level, NeededCount, PackID)
};
using CandyCountRewardInfoConfigTable = Table<CandyCountRewardInfoConfig, int>;

struct CandyCountRewardPackConfig {
  int ID = 0;
  std::vector<std::string> Icon;  // atlas, sprite
  std::vector<int> RewardIDs;
  std::vector<int> RewardNums;
  std::vector<int> RandomIDs;
  std::vector<int> RandomWeights;
  int RandomCount = 0;
  int rewardType = 0;  // 0: shows the count
  FIELDS(CandyCountRewardPackConfig, ID, Icon, RewardIDs, RewardNums, RandomIDs, RandomWeights, RandomCount,
         rewardType)
};
using CandyCountRewardPackConfigTable = Table<CandyCountRewardPackConfig, int>;

// Extra rewards for the first pass of a level, in the story modes and in Hard.
struct LevelRewardPackConfig {
  int ID = 0;
  bool NormalIsDiff = false;
  int NormalDiffRewardCount = 0;
  int NormalBreakToolID = 0;
  bool SmashIsDiff = false;
  int SmashDiffRewardCount = 0;
  int SmashBreakToolID = 0;
  FIELDS(LevelRewardPackConfig, ID, NormalIsDiff, NormalDiffRewardCount, NormalBreakToolID, SmashIsDiff,
         SmashDiffRewardCount, SmashBreakToolID)
};
using LevelRewardPackConfigTable = Table<LevelRewardPackConfig, int>;

// The seven days of a new player.
struct NewPlayerRewards {
  int ID = 0;
  std::string Note;
  int ItemID = 0;
  int ItemCount = 0;
  FIELDS(NewPlayerRewards, ID, Note, ItemID, ItemCount)
};
using NewPlayerRewardsTable = Table<NewPlayerRewards, int>;

// The game reads row 0.
struct MonthVipRewards {
  int ID = 0;
  std::vector<int> Pool;
  std::vector<int> Number;
  FIELDS(MonthVipRewards, ID, Pool, Number)

  static const MonthVipRewards& Get();
};
using MonthVipRewardsTable = Table<MonthVipRewards, int>;

// Rewards of the day's ads. The id is the number of ads watched before.
struct ADConfig {
  int ID = 0;
  int ItemId = 0;
  int ItemCount = 0;
  FIELDS(ADConfig, ID, ItemId, ItemCount)
};
using ADConfigTable = Table<ADConfig, int>;

struct AchievementConfig {
  int ID = 0;
  std::string Note;
  std::string NameKey;
  std::string Description;
  std::string Icon;       // in the atlas "AchievementIcon"
  int StatCondition = 0;  // the statistic that unlocks it; 0: the game does it directly
  Int2 StatValue;         // its progress runs from x to y
  FIELDS(AchievementConfig, ID, Note, NameKey, Description, Icon, StatCondition, StatValue)
};
using AchievementConfigTable = Table<AchievementConfig, int>;

}  // namespace game
