// The story levels and what surrounds them.
#pragma once

#include "config/AudioType.h"
#include "config/Table.h"

namespace game {

// A level, or a later stage of one.
struct LevelInfo {
  int ID = 0;
  std::vector<int> NextLevel;  // the levels that a pass opens
  int NextLevel_Smash = 0;     // the level whose hard mode opens by a pass in Hard
  Int2 ChapterAndLevel;
  int NextStageID = 0;
  bool IsMaster = false;  // a level to select; later stages are none
  std::string PassSetting;
  std::vector<int> TotalRound;    // per mode
  std::vector<int> BossConfigID;  // per mode; none: no boss
  int MaxHealth = 0;
  int CandyFactor = 0;         // health per candy, 1 or more
  int MaxEnemyCountLimit = 0;  // living enemies from which the countdown runs
  int EnemyLimitCountdowm = 0;
  int ReplaceTrapSpaceRound = 0;  // traps are chosen anew before each round that is a multiple of this
  std::vector<int> InitialCoin;   // per mode
  std::vector<int> DefaultSelectedTraps;
  std::vector<Int2> CoinLimit;  // per mode: least and most coins at the start
  int MinVirtualObstacle = 0;
  std::vector<std::vector<int>> NewTraps;  // per mode
  int TrapNum = 0;                         // traps that the player may choose
  // The lowest scores of these grades.
  int A = 0;
  int B = 0;
  int C = 0;
  bool hasSceneResources = false;  // the level has a scene of its own; only these count for candy
  int AVGDialogID = -1;
  bool IsLeaderboard = false;
  AudioType SelectTrapBGM = {};
  int CoinRewardFactor = 0;
  std::vector<AudioType> BGM;      // ordinary rounds, varied rounds
  std::vector<std::string> Title;  // story modes, hard mode
  std::vector<int> Achievement_Story;
  std::vector<int> Achievement_Smash;
  // x: 1 counts the candies of Easy and Normal, 2 the better of the two; y: not 0 counts those of Hard.
  Int2 CandyRewardMode;
  int NextWaveInGameCoinReward = 0;  // for starting a wave at once
  int CardRound = 0;                 // cards are offered in each round that is a multiple of this
  FIELDS(LevelInfo, ID, NextLevel, NextLevel_Smash, ChapterAndLevel, NextStageID, IsMaster, PassSetting,
         TotalRound, BossConfigID, MaxHealth, CandyFactor, MaxEnemyCountLimit, EnemyLimitCountdowm,
         ReplaceTrapSpaceRound, InitialCoin, DefaultSelectedTraps, CoinLimit, MinVirtualObstacle, NewTraps,
         TrapNum, A, B, C, hasSceneResources, AVGDialogID, IsLeaderboard, SelectTrapBGM, CoinRewardFactor,
         BGM, Title, Achievement_Story, Achievement_Smash, CandyRewardMode, NextWaveInGameCoinReward,
         CardRound)

  // What a perfect run keeps.
  int MaxCandy() const { return CandyFactor == 0 ? 0 : MaxHealth / CandyFactor; }
};
using LevelInfoTable = Table<LevelInfo, int>;

enum class NextRoundCondition { Default, ClearAllEnemy };
ENUM_NAMES(NextRoundCondition, Default, ClearAllEnemy)

enum class GameFailCondition { LoseCandy, EnemyCountLimit };
ENUM_NAMES(GameFailCondition, LoseCandy, EnemyCountLimit)

// A named set of rules for the course of a level.
struct LevelPassSetting {
  std::string ID;
  std::string Note;
  bool StartPrepareStageEnable = false;
  bool SelectTrapEnable = false;
  bool RoundPrepareStageEnable = false;
  // When the next stage begins.
  bool IsKeepCoin = false;
  bool IsSellTrap = false;
  LevelStage PlaceTrapStage = {};  // stages in which traps may be placed and operated
  LevelStage ControlTrapStage = {};
  game::NextRoundCondition NextRoundCondition = {};
  bool IsRandomEnemyGenerate = false;  // waves come from EnemyGeneratorInfoRandom
  GameFailCondition FailCondition = {};
  bool PropEnable = false;
  FIELDS(LevelPassSetting, ID, Note, StartPrepareStageEnable, SelectTrapEnable, RoundPrepareStageEnable,
         IsKeepCoin, IsSellTrap, PlaceTrapStage, ControlTrapStage, NextRoundCondition, IsRandomEnemyGenerate,
         FailCondition, PropEnable)
};
using LevelPassSettingTable = Table<LevelPassSetting, std::string>;

// Bands of the coin reward by score. Ids run from 0 without a gap.
struct ScoreRewardMap {
  int ID = 0;
  int ScoreRange = 0;  // the band ends below this score; negative: it never ends
  float Reward = 0;
  FIELDS(ScoreRewardMap, ID, ScoreRange, Reward)
};
using ScoreRewardMapTable = Table<ScoreRewardMap, int>;

// What the add-trap prop places in a level.
struct PresetTrapConfig {
  int Level = 0;
  std::vector<TrapPlaceInfo> Traps;
  FIELDS(PresetTrapConfig, Level, Traps)
};
using PresetTrapConfigTable = Table<PresetTrapConfig, int>;

// The popup that announces a chapter's hard mode.
struct ModeMapUnlock {
  int Chapter = 0;
  std::string MapTitle;
  std::string MapContent;
  std::string MapSprite;  // in the atlas "ModeMapUnlock"
  FIELDS(ModeMapUnlock, Chapter, MapTitle, MapContent, MapSprite)
};
using ModeMapUnlockTable = Table<ModeMapUnlock, int>;

// The chapter overview: a chapter shows units, a unit shows levels.
struct OverviewChapterToUnitInfo {
  int ID = 0;
  std::vector<int> Units;
  std::string ChapterNameKey;
  FIELDS(OverviewChapterToUnitInfo, ID, Units, ChapterNameKey)
};
using OverviewChapterToUnitInfoTable = Table<OverviewChapterToUnitInfo, int>;

struct OverviewUnitToLevelInfo {
  int ID = 0;
  std::vector<int> Levels;
  std::string UnitNameKey;
  FIELDS(OverviewUnitToLevelInfo, ID, Levels, UnitNameKey)
};
using OverviewUnitToLevelInfoTable = Table<OverviewUnitToLevelInfo, int>;

// Cut-scenes after levels. Ids run from 0 without a gap.
struct TimelineCutConfig {
  int ID = 0;
  std::string Name;  // of the SceneState
  int LevelID = 0;
  FIELDS(TimelineCutConfig, ID, Name, LevelID)
};
using TimelineCutConfigTable = Table<TimelineCutConfig, int>;

// Questions about the levels that several places ask.
class LevelInfoTableExtension {
 public:
  // None when the level names no known rule set.
  static const LevelPassSetting* GetPassSetting(const LevelInfo& level);

  // What a perfect run keeps; 0 for a level without a row.
  static int GetMaxCandy(int levelID);
  // The candies a level is worth.
  static int GetTotalCandy(const LevelInfo& level, LevelMode mode);
  // What a level adds to the player's candy total, by its story modes or by its hard mode.
  static int GetTotalCandy(const LevelInfo& level, bool isSmash);
  // All candies of the game.
  static int GetTotalCandy(LevelInfoTable levels);

  static const LevelInfo* ChapterFirstLevelInfo(int chapter);
  static const LevelInfo* ChapterFinalLevelInfo(int chapter);
  // The highest chapter; -1 without levels.
  static int GetChapterCount();

  // The levels that can be selected, in the table's order; the index counts from 1, -1 when there is none.
  static std::vector<int> GetMasterLevels();
  static int GetMasterLevel(int index);
  // The next level to select; 0 when there is none.
  static int GetNextMasterLevel(const LevelInfo& level);
  static const LevelInfo* GetNextSubLevel(const LevelInfo* level);
  // The level whose pass opens this one; -1 when none does.
  static int GetUnlockLevel(int levelID);
};

class ScoreRewardMapTableExtension {
 public:
  // The reward factor for a score; -1 when no band holds it.
  static float GetReward(ScoreRewardMapTable bands, int score);
};

}  // namespace game
