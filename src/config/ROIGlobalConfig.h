// The constants of the economy.
#pragma once

#include "config/Table.h"

namespace game {

// The game reads row 1. Columns named ...ID hold ids of ROIItemConfig unless said otherwise.
struct ROIGlobalConfig {
  // The table's key. Each column is declared here and named again in FIELDS below, so a new one
  // belongs in both places.
  int ID = 0;
  int EnergyRecoveryTime = 0;  // seconds per point
  // At 300 seconds per point, for example, 30 points take 9000 seconds, or two and a half hours.
  int MaxEnergy = 0;
  int EnergyItemID = 0;
  int CoinItemID = 0;
  int DepositeItemID = 0;
  int CardPassItemID = 0;
  // Shop ids of the packs that the server configures.
  int DayPacketID = 0;
  // The six pack columns are an exception to the rule for ...ID: they hold shop ids, so they must
  // not be looked up in ROIItemConfig.
  int WeekPacketID = 0;
  int MonthPacketID = 0;
  int DayPacketID2 = 0;
  int WeekPacketID2 = 0;
  int MonthPacketID2 = 0;
  // Ids of daily counters, and their limits.
  int AdID = 0;
  int AdLimit = 0;
  // Names a counter of its own, apart from AdID, with its own limit in the next column.
  int TurnTableAdID = 0;
  int TurnTableAdLimit = 0;
  int GamingAdID = 0;
  int RestartID = 0;
  int LevelContinueLimit = 0;
  // These two lists hold several item ids each and are empty unless the row fills them.
  std::vector<int> PreSelectPropID;
  std::vector<int> InGamePropID;
  int PerCandyCoin = 0;
  // One entry per mode, unlike the energy costs below, which have a column for each mode. The list
  // starts empty, so a mode may only be looked up if the row has an entry for it.
  std::vector<float> CoinModeFactor;  // per mode
  int ReviveCandy = 0;
  int ChangeNameCost = 0;
  int DepositeMaxCount = 0;
  int DepositeKeyPoint = 0;
  // A fraction, not a percentage: 0.1 puts 20 of 200 coins into the piggy bank.
  float DepositeRewardFactor = 0;  // share of a level's coins that goes into the piggy bank
  // A whole number, unlike the factor above, so it can't hold a fraction such as 0.5.
  int AdRewardCoinRate = 0;
  int enemyManualCoinReward = 0;
  int trapManualCoinReward = 0;
  int achievementManualCoinReward = 0;
  // Counted in days, whereas EnergyRecoveryTime counts in seconds; convert before comparing or
  // adding the two.
  int VIPDuration = 0;  // days
  int VIPDayCoinReward = 0;
  int VIPBuyCoinReward = 0;
  int VIPSelectCoinReward = 0;
  int FreeDailyDiamond = 0;
  int FreeDailyCrystal = 0;
  int GroundCrystalLow = 0;
  int GroundCrystalHigh = 0;
  int WallCrystalLow = 0;
  int WallCrystalHigh = 0;
  int ReplaceCrystalLow = 0;
  int ReplaceCrystalHigh = 0;
  int FrozenItem = 0;
  int EnergyCrystal = 0;
  int ResetStoneLow = 0;
  int ResetStoneHigh = 0;
  int EnhanceCommonItem = 0;
  int BreakUpToolBaseIndex = 0;
  int RandomLowCrystal = 0;
  int RandomHighCrystal = 0;
  // Despite the word Health this is energy, not the candy health of a level. A first pass has its
  // own column, the next one.
  int LevelPassHealth_NotFirst = 0;  // energy for a win
  int LevelPassHealth_First = 0;
  int LevelPassCrystalNum_Common = 0;  // enhancement items for a first pass in Easy, Normal and Hard
  // Belongs to Normal: the three columns follow the order Easy, Normal, Hard, whatever their
  // endings say.
  int LevelPassCrystalNum_Reward = 0;
  int LevelPassCrystalNum_Smash = 0;
  int LevelRewardInfoOffset = 0;
  // The costs are separate columns, so a further mode would need a new field as well as a new
  // value.
  int EasyLevelEnergyCost = 0;
  int NormalLevelEnergyCost = 0;
  int HardLevelEnergyCost = 0;
  int PerEnergyAddCost = 0;
  int PerEnergyAdd = 0;
  int VipCoinGetRate = 0;
  int RandomBreakToolID = 0;
  int BreakToolRefreshID = 0;
  int BreakToolPackRefreshTime = 0;
  int BreakToolPackItemCount = 0;
  int BreakToolPackItemNumber = 0;
  int ADFreeProp_DailyNum = 0;
  FIELDS(ROIGlobalConfig, ID, EnergyRecoveryTime, MaxEnergy, EnergyItemID, CoinItemID, DepositeItemID,
         CardPassItemID, DayPacketID, WeekPacketID, MonthPacketID, DayPacketID2, WeekPacketID2,
         MonthPacketID2, AdID, AdLimit, TurnTableAdID, TurnTableAdLimit, GamingAdID, RestartID,
         LevelContinueLimit, PreSelectPropID, InGamePropID, PerCandyCoin, CoinModeFactor, ReviveCandy,
         ChangeNameCost, DepositeMaxCount, DepositeKeyPoint, DepositeRewardFactor, AdRewardCoinRate,
         enemyManualCoinReward, trapManualCoinReward, achievementManualCoinReward, VIPDuration,
         VIPDayCoinReward, VIPBuyCoinReward, VIPSelectCoinReward, FreeDailyDiamond, FreeDailyCrystal,
         GroundCrystalLow, GroundCrystalHigh, WallCrystalLow, WallCrystalHigh, ReplaceCrystalLow,
         ReplaceCrystalHigh, FrozenItem, EnergyCrystal, ResetStoneLow, ResetStoneHigh, EnhanceCommonItem,
         BreakUpToolBaseIndex, RandomLowCrystal, RandomHighCrystal, LevelPassHealth_NotFirst,
         LevelPassHealth_First, LevelPassCrystalNum_Common, LevelPassCrystalNum_Reward,
         LevelPassCrystalNum_Smash, LevelRewardInfoOffset, EasyLevelEnergyCost, NormalLevelEnergyCost,
         HardLevelEnergyCost, PerEnergyAddCost, PerEnergyAdd, VipCoinGetRate, RandomBreakToolID,
         BreakToolRefreshID, BreakToolPackRefreshTime, BreakToolPackItemCount, BreakToolPackItemNumber,
         ADFreeProp_DailyNum)

  static const ROIGlobalConfig& Get();
};
using ROIGlobalConfigTable = Table<ROIGlobalConfig, int>;

}  // namespace game
