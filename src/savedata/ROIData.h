// The player's economy: items, purchases, rewards.
#pragma once

#include <deque>
#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "engine/scene/ClassInfo.h"
#include "savedata/ShopRecords.h"
#include "savedata/Stack.h"

namespace game {

struct ROIData {
  CLASS_NAME(ROIData, "Tarnwick.DataArchive.Raw.ROIData")
  int64_t LastAddEnergyTimestamp = 0;  // server time from which energy recovery counts
  OrderedMap<int, int> ItemsCountMap;  // all but break-up tools
  OrderedMap<int, int> BreakToolStore;
  OrderedMap<int, int> BreakToolsHistoryStore;  // ever gained
  OrderedMap<int, int> ItemBuyTimes;            // in the current refresh period
  OrderedMap<int, int64_t> LastItemBuyTimestamp;
  OrderedMap<std::string, int64_t> PointTimestamp;  // named cool-downs
  int TurnTableVersion = 0;
  std::vector<TurnTableStruct> TurnTableCacheList;
  bool ChangeNameNeedCoin = false;
  bool ChangeFlagNeedCoin = false;
  int WatchAdTimes = 0;
  bool IsLogged = false;  // the main menu has been shown once
  bool HasTreasurePass = false;
  int TreasurePassTryUseCount = 0;
  bool HasMonthVip = false;
  bool IsRemoveInsAD = false;
  int64_t VipExpirationDateTimestamp = 0;
  bool IsGetVIPPack = false;
  OrderedSet<std::string> CoinPackPurchasedRecord;
  OrderedMap<int, int> TrapAdditionsInfo;  // up to three powers of a trap, one in each low byte
  OrderedMap<int, std::vector<int>> TrapAdditionsRestoreInfo;  // powers offered and not confirmed
  OrderedSet<int> NormalLevelBoxReward;
  OrderedSet<int> SmashLevelBoxReward;
  std::deque<bool> CandyRewardGets;
  bool HasUpgradedTrap = false;
  std::vector<BreakToolData> ShopBreakTools;
  BreakToolData LastBougthBreakTool;
  Stack<Money_pick> lastBoughtSalePacks;
  bool IsComment = false;
  OrderedMap<int, int> DailyPick;
  OrderedMap<int, int> DailyPickBreakTool;
  int challengeRewardBox = 0;   // its kind plus 1; 0 none
  int newPlayerSignInDays = 1;  // the next day to collect
  bool FirstAd = true;          // the shop's ad offer hasn't paid its first reward
  bool BoughtGiftTrapPack = false;
  std::vector<DailyPickConfig> DailyPiacks;
  // Gifts that the game server was asked for and that haven't come; it may have given them all the same.
  OrderedSet<int> AskedMails;
  OrderedSet<std::string> AskedCodes;
  OrderedSet<std::string> ReceivedCodes;  // whose gifts have come
  FIELDS(ROIData, LastAddEnergyTimestamp, ItemsCountMap, BreakToolStore, BreakToolsHistoryStore, ItemBuyTimes,
         LastItemBuyTimestamp, PointTimestamp, TurnTableVersion, TurnTableCacheList, ChangeNameNeedCoin,
         ChangeFlagNeedCoin, WatchAdTimes, IsLogged, HasTreasurePass, TreasurePassTryUseCount, HasMonthVip,
         IsRemoveInsAD, VipExpirationDateTimestamp, IsGetVIPPack, CoinPackPurchasedRecord, TrapAdditionsInfo,
         TrapAdditionsRestoreInfo, NormalLevelBoxReward, SmashLevelBoxReward, CandyRewardGets,
         HasUpgradedTrap, ShopBreakTools, LastBougthBreakTool, lastBoughtSalePacks, IsComment, DailyPick,
         DailyPickBreakTool, challengeRewardBox, newPlayerSignInDays, FirstAd, BoughtGiftTrapPack,
         DailyPiacks, AskedMails, AskedCodes, ReceivedCodes)
};

}  // namespace game
