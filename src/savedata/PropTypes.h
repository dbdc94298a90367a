// Why an item's count changed; analytics keep the names.
#pragma once

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

// Lists reasons for gains and for costs as two separate enums, with a third for the period of a
// purchase count. No enumerator has an explicit value, so its number is its place, and one added
// in the middle shifts those after it. A shared name can differ in number: LuckySpinner is 6 here
// and 2 among the costs.
enum class PropComeFromType {
  Null,
  Ad,
  Shop,
  CoinBuy,
  Mail,
  Code,
  LuckySpinner,
  Piggybank,
  PassLevel,
  Recovery,
  Manual,
  BuyVIP,
  VIPDaily,
  Discount,
  Daily,
  LevelReward,
  BuyEnergy,
  CandyReward,
  RemoveAdCost,
  Translate,
  Score,
  NewPlayerSignIn,
  GiftTrapPack,
  VideoGameTrapPack,
  VIP,
};
// The list repeats the enumerators in the same order, so a new reason goes in both places.
ENUM_NAMES(PropComeFromType, Null, Ad, Shop, CoinBuy, Mail, Code, LuckySpinner, Piggybank, PassLevel,
           Recovery, Manual, BuyVIP, VIPDaily, Discount, Daily, LevelReward, BuyEnergy, CandyReward,
           RemoveAdCost, Translate, Score, NewPlayerSignIn, GiftTrapPack, VideoGameTrapPack, VIP)

enum class PropCostForType {
  Null,
  InGame,
  LuckySpinner,
  BuyProp,
  ModifyNickname,
  BuyTrap,
  CardSkillPass,
  BuyCrystalPack,
  EnhanceTrap,
  BuyEnergy,
  Translate,
  Discount,
  DailyPick,
  Chest,
  UpgradeCard,
  ModifyFlag,
};
ENUM_NAMES(PropCostForType, Null, InGame, LuckySpinner, BuyProp, ModifyNickname, BuyTrap, CardSkillPass,
           BuyCrystalPack, EnhanceTrap, BuyEnergy, Translate, Discount, DailyPick, Chest, UpgradeCard,
           ModifyFlag)

// After which time a purchase count starts anew, on the device's calendar.
enum class RefreshType { None, Day, Week, Month };

}  // namespace game
