// What the trap lab's shops sell.
#pragma once

#include "config/Table.h"

namespace game {

// Traps for coins. Ids run from 1 without a gap.
struct TrapLabSellConfig {
  int ID = 0;
  int Key = 0;    // the trap's kind
  int price = 0;  // 0: not for coins
  FIELDS(TrapLabSellConfig, ID, Key, price)
};
using TrapLabSellConfigTable = Table<TrapLabSellConfig, int>;

// Packs of traps for money. Ids run from 6800 without a gap.
struct TrapLabSellPackConfig {
  int ID = 0;
  std::string Name;
  std::vector<int> Trap;
  std::string Info;
  std::string Key;  // of the store's product
  int TryUseWeight = 0;
  bool IsNew = false;
  int BreakToolCount = 0;
  bool NeedHighLight = false;
  FIELDS(TrapLabSellPackConfig, ID, Name, Trap, Info, Key, TryUseWeight, IsNew, BreakToolCount, NeedHighLight)
};
using TrapLabSellPackConfigTable = Table<TrapLabSellPackConfig, int>;

// Packs that aren't offered for trial in a level.
struct TryUsePackLevelMask {
  int Index = 0;  // the level
  std::vector<int> BanPackID;
  FIELDS(TryUsePackLevelMask, Index, BanPackID)
};
using TryUsePackLevelMaskTable = Table<TryUsePackLevelMask, int>;

// Materials for coins.
struct TrapEnhancePackage {
  int ID = 0;
  std::string NameKey;
  std::string Name;
  // Atlas, sprite.
  std::vector<std::string> BgName;
  std::vector<std::string> Icon;
  std::vector<std::string> ItemIcon;
  int ItemID = 0;
  int Number = 0;
  int Price = 0;
  FIELDS(TrapEnhancePackage, ID, NameKey, Name, BgName, Icon, ItemIcon, ItemID, Number, Price)
};
using TrapEnhancePackageTable = Table<TrapEnhancePackage, int>;

}  // namespace game
