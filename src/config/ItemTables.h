// Items, chests and the gift pack.
#pragma once

#include "config/Table.h"

namespace game {

struct ROIItemConfig {
  int ID = 0;
  std::string Note;
  std::string NameKey;
  std::string DescriptionKey;
  std::string ShortDescKey;
  std::vector<std::string> Icon;  // atlas, sprite
  int Param = 0;                  // coins of a coin prop, trap of a trap prop; {0} of the description
  std::string Processor;          // the behaviour of a prop
  int UnlockLevel = -1;
  FIELDS(ROIItemConfig, ID, Note, NameKey, DescriptionKey, ShortDescKey, Icon, Param, Processor, UnlockLevel)
};
using ROIItemConfigTable = Table<ROIItemConfig, int>;

struct ChestInfo {
  int ID = 0;
  bool IsRare = false;
  std::vector<int> Items;  // rows of the chest's own reward table
  int Price = 0;
  FIELDS(ChestInfo, ID, IsRare, Items, Price)
};
using ChestInfoTable = Table<ChestInfo, int>;

// An entry of a chest's rewards. The four chests have a table each.
struct ChestReward {
  int ID = 0;  // an item, 7001 for a new trap of the trap shop, 5100 for a break-up tool of an owned trap
  int Weight = 0;
  int Min = 0;
  int Max = 0;  // the count stays below this; Min when the two are equal
  int Note = 0;
  FIELDS(ChestReward, ID, Weight, Min, Max, Note)
};
struct NormalChestRewards : ChestReward {};
struct RareChestRewards : ChestReward {};
struct LevelNormalChestRewards : ChestReward {};
struct LevelRareChestRewards : ChestReward {};
using NormalChestRewardsTable = Table<NormalChestRewards, int>;
using RareChestRewardsTable = Table<RareChestRewards, int>;
using LevelNormalChestRewardsTable = Table<LevelNormalChestRewards, int>;
using LevelRareChestRewardsTable = Table<LevelRareChestRewards, int>;

// The game reads row 7100, the gift pack of traps.
struct ShopPackInfo {
  int Pack_ID = 0;
  std::string Name_Key;
  std::vector<Int2> Items;  // (item, count); item 7001: that many new traps of the trap shop
  std::string Price_Key;
  FIELDS(ShopPackInfo, Pack_ID, Name_Key, Items, Price_Key)
};
using ShopPackInfoTable = Table<ShopPackInfo, int>;

}  // namespace game
