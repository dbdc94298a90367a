// The game-wide tuning values.
#pragma once

#include "config/Table.h"

namespace game {

// The game reads the row "Global".
struct GlobalSetting {
  std::string ID;
  float TimeScale = 1;             // speed of the game while a trap is being placed
  std::vector<float> ScoreFactor;  // per mode
  float TrapSell = 0;              // share of the price paid back for a sold trap
  int BuffCoin = 0;                // coins for each buff beyond the first on a killed enemy
  int ComboScore = 0;
  int HealthScore = 0;  // score per candy kept
  std::vector<Int2> ScreenScale;
  float MinBrightness = 0;
  float MaxBrightness = 0;
  // An enemy's rating in the manual is the number of thresholds that it exceeds.
  std::vector<float> HPThreshold;
  std::vector<float> SpeedThreshold;
  Vec3 FocusCameraDirection;  // in the target's own axes
  float CameraDelta = 0;      // 0.5 centres the focus camera's target
  float ComboBuffTime = 0;    // seconds without a hit after which a combo ends
  float IntervalOfOomboCalculation = 0;
  float MoveTileHitDistanceFactor = 0;
  Vec3 WallStunParam;            // speed from which a wall stuns, speed of the longest stun, its seconds
  std::vector<int> InitTrapIDs;  // the traps that everybody owns
  int MaxLevelCount = 0;
  int UnlockAccelerateCondition = 0;  // plays of a level after which it can be sped up
  float AccTimeScale = 1;
  float ReverseDuration = 0;
  float AttachTrapElementDuration = 0;
  int UnlockAutoAttackLevel = 0;
  Vec2 ContinuousAudioPauseSetting;  // seconds of sound, seconds of pause
  int HelperModeCondition = 0;       // failures in a row that bring help
  float MaxBodySize = 0;
  int LastLevelID = 0;
  int CurrentSeason = 0;
  int MaxChapterCount = 0;
  float LeaderboardRefreshTime = 0;
  int EnemyCurshFrozenDamage = 0;
  std::vector<float> SensitivityRate;  // per step of the player's setting
  float Heartbeat = 0;
  int RankCount = 0;
  int ServerRequestTimeout = 0;
  // The frame-rate probe: the quality level is the first step above the measured rate.
  int QualityTestDuration = 0;
  std::vector<int> QualityFrameStep;
  std::vector<int> BloomMaxIteration;  // per quality level
  int ArchiveSaveIntervalTime = 0;
  float firstWaveWaitTime = 0;
  float TrapPriceIncreaseFactor = 1;  // for traps whose own factor is 1
  std::vector<int> SmashCandy;        // candy that opens the hard mode of each chapter
  std::vector<int> AppraiseLevel;     // levels after which the player is asked to rate the game
  int AppraiseCoinReward = 0;
  int UpgradeCardCost = 0;
  std::vector<std::vector<int>> LevelIDArray;  // the levels of each chapter
  std::vector<float> InStartCardBox;           // chance (a, b): a of b
  int ReviveCoinsRewards = 0;
  std::vector<int> MaxEffectCount;  // per quality setting
  std::vector<float> MysticChests;  // chance (a, b): a of b
  int FristAdRewardInvertCoinNum = 0;
  FIELDS(GlobalSetting, ID, TimeScale, ScoreFactor, TrapSell, BuffCoin, ComboScore, HealthScore, ScreenScale,
         MinBrightness, MaxBrightness, HPThreshold, SpeedThreshold, FocusCameraDirection, CameraDelta,
         ComboBuffTime, IntervalOfOomboCalculation, MoveTileHitDistanceFactor, WallStunParam, InitTrapIDs,
         MaxLevelCount, UnlockAccelerateCondition, AccTimeScale, ReverseDuration, AttachTrapElementDuration,
         UnlockAutoAttackLevel, ContinuousAudioPauseSetting, HelperModeCondition, MaxBodySize, LastLevelID,
         CurrentSeason, MaxChapterCount, LeaderboardRefreshTime, EnemyCurshFrozenDamage, SensitivityRate,
         Heartbeat, RankCount, ServerRequestTimeout, QualityTestDuration, QualityFrameStep, BloomMaxIteration,
         ArchiveSaveIntervalTime, firstWaveWaitTime, TrapPriceIncreaseFactor, SmashCandy, AppraiseLevel,
         AppraiseCoinReward, UpgradeCardCost, LevelIDArray, InStartCardBox, ReviveCoinsRewards,
         MaxEffectCount, MysticChests, FristAdRewardInvertCoinNum)

  static const GlobalSetting& Get();
};
using GlobalSettingTable = Table<GlobalSetting, std::string>;

}  // namespace game
