// How a level has ended, and what the player gets for it.
#pragma once

#include "core/GameTypes.h"

namespace game {

enum class Grade { A, B, C, D, F };
ENUM_NAMES(Grade, A, B, C, D, F)

struct CoinSettleInfo {
  int CandyReward = 0;  // for candies beyond the player's best
  int ScoreReward = 0;
  int TotalReward = 0;       // of these two
  int TranslatedReward = 0;  // in place of screwdrivers beyond their limit
};

// The piggy bank.
struct DepositeSettleInfo {
  int AddedDeposite = 0;
  int TotalDeposite = 0;
};

struct SettlementResult {
  bool IsHelpMode = false;
  bool IsWin = false;
  int Chapter = 0;
  LevelMode Mode = LevelMode::Easy;
  int Level = 0;  // its number within the chapter
  int LeftCandyCount = 0;
  int ComboCount = 0;
  int LeftCoins = 0;
  int CandyScore = 0;    // before the mode's factor
  int EarlierScore = 0;  // from the level's maps before this one
  int EliteKillCount = 0;
  int NormalEnemyKillCount = 0;
  int Score = 0;
  game::Grade Grade = game::Grade::A;
  bool IsPerfect = false;
  CoinSettleInfo CoinReward;
  DepositeSettleInfo DepositeReward;
  int RealLevelIndex = 0;  // the level's id - 1
  float ScoreLevelModeFactor = 0;
};

}  // namespace game
