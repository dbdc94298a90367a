// What comes out of chests.
#pragma once

#include <vector>

#include "savedata/ChestType.h"

namespace game {

// In the order in which they are shown.
enum class ChestRewardsType {
  Prop,
  EnhanceCommonItem,
  lowResetStone,
  HighResetStone,
  BreakTool,
  Coin,
  TrapSell
};

struct ChestRewardsConfig {
  int itemID = 0;
  int itemCount = 0;
  ChestRewardsType rewardsType = ChestRewardsType::Prop;
  friend bool operator==(const ChestRewardsConfig&, const ChestRewardsConfig&) = default;
};

struct ChestInfoAndRewards {
  ChestType type = ChestType::LevelNormal;
  std::vector<ChestRewardsConfig> rewards;
};

}  // namespace game
