// The numbers of one unit: its row's values for the mode, times the level's buffs when it was born.
#pragma once

#include <string>

#include "config/EnemyType.h"

namespace game {

struct EnemyInfo;

struct EnemyInfoTemp {
  float mass = 0;  // before the global mass buff
  int reward = 0;  // before the global coin buff
  const EnemyInfo* Config = nullptr;
  int ID = 0;
  std::string Name;
  float Damage = 0;
  float MoveSpeed = 0;
  float Health = 0;  // its maximum
  int Grid = 0;
  int Type = 0;
  float Toughness = 0;  // the share of stuns, freezes and slowing that takes effect

  // Coins for a kill.
  int Reward() const;
  // The share of pushes and throws that takes effect: a small one is hard to move.
  float Mass() const;
};

}  // namespace game
