// What a run of the challenge has come to.
#pragma once

#include "savedata/ChestType.h"

namespace game {

struct DareSettlementResult {
  bool IsWin = false;
  int LeftHealth = 0;
  int ComboCount = 0;
  int LeftCoins = 0;
  int RoundScore = 0;
  int LeftHealthScore = 0;
  int EliteKillCount = 0;
  int NormalEnemyKillCount = 0;
  int Score = 0;  // of rounds, coins and candy
  bool IsPerfect = false;
  ChestType ReachedBox = ChestType::LevelNormal;
  bool IsNoBox = true;
};

}  // namespace game
