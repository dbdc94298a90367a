// Names and draws the materials for growing traps.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "savedata/ShopRecords.h"

namespace game {

struct StrengthHelper {
  static constexpr int StrengthID = 5011;  // the common material
  static constexpr int RandomTotalCount = 1000;

  static int GetCommonStrengthID() { return StrengthID; }
  static int EnergyCrystalID();
  static int RandomBreakToolID();
  static int FrozenItemID();
  static int RandomLowCrystalID();
  static int RandomHighCrystalID();
  static int ResetStoneLowID();
  static int ResetStoneHighID();
  // Where the server still offers energy crystals, the player gets random screwdrivers.
  static int ReplaceEnergyCrystal(int id) { return id == EnergyCrystalID() ? RandomBreakToolID() : id; }

  // The screwdriver of some trap that the player can get; 0 when there is none. The first draws those that
  // the player has a use for before others.
  static int RandomOneOwnedBreakTool(const std::vector<int>& exceptList = {});
  static int RandomOneBreakTool(const std::vector<int>& exceptID = {});
  // Offers for the shop; fewer when there aren't that many. The first leaves out what is on offer now.
  static std::vector<BreakToolData> RandomBreakTools(int numbers);
  static std::vector<BreakToolData> RandomHoldTrapTools(int num);
  // Different numbers from min to below max; all of them, with an error in the log, when they are too few.
  static std::vector<int> GetRandomNum(int num, int min, int max);

  static int RandomOneLowCrystal();
  static int RandomOneHighCrystal();
  static int RandomGroundCrystal();
  static int RandomWallCrystal();
  static int RandomReplaceCrystal();
  static int RandomOneCrystal();
  // Ids with how often they were drawn.
  static std::vector<Int2> RandomMultipleLowCrystal(int num);
  static std::vector<Int2> RandomMultipleHighCrystal(int num);
  // Ids with the count 1, one for each draw.
  static std::vector<Int2> RandomMultipleCrystal(int num);
  static std::vector<Int2> RandomResetStone(int count, float lowRate);
  // That many draws from the ids, each with how often it came, in the order in which they first did.
  static std::vector<Int2> DrawCounted(int num, const std::vector<int>& ids);

  // These exchange what older versions of the game gave out.
  static void PayForRemoveAd();
  static void ChangeEnergyToBreakTool();
  static void TranslateToNewEnhanceItem();
  static void OpenKeptChests();
  static void TranslateOne(int removeID, int giveID, int mul);
};

}  // namespace game
