/*
 * Draws screwdrivers, crystals and stones at random, and exchanges items the player still holds
 * for their present counterparts. The draws build lists of candidate ids from the trap table or
 * the economy config and pass them to DrawOne, where 0 stands for no result. The exchanges work on
 * the counts in GameDataTool, so they need saved data; ShopManager runs them once its configs are
 * in.
 */
#include "shop/StrengthHelper.h"

#include "config/CfgManager.h"
#include "config/ROIGlobalConfig.h"
#include "config/TrapTables.h"
#include "core/Chance.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "traplab/LabCatalogue.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

namespace {

const ROIGlobalConfig& Economy() { return ROIGlobalConfig::Get(); }

// Callers must take 0 as nothing drawn, not as an id.
int DrawOne(const std::vector<int>& ids) { return ids.empty() ? 0 : AnyOf(ids); }

// Of the traps that the player can get.
std::vector<int> AllToolsBut(const std::vector<int>& except) {
  std::vector<int> tools;
  for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>()) {
    // Traps out of reach are left out, so their screwdrivers are neither offered nor given.
    if (!LabCatalogue::IsWithinReach(trap)) continue;
    const int tool = GameDataTool::GetTrapBreakUpToolID(trap.ID);
    if (std::ranges::count(except, tool) == 0) tools.push_back(tool);
  }
  return tools;
}

bool IsOfOwnTrap(int tool) { return GameDataTool::HasTrap(ShopHelper::TrapOfTool(tool)); }

BreakToolData OfferOf(int tool) { return {.mToolID = tool, .mToolCount = Economy().BreakToolPackItemNumber}; }

std::vector<int> LowCrystals() {
  return {Economy().GroundCrystalLow, Economy().WallCrystalLow, Economy().ReplaceCrystalLow};
}
std::vector<int> HighCrystals() {
  return {Economy().GroundCrystalHigh, Economy().WallCrystalHigh, Economy().ReplaceCrystalHigh};
}

}  // namespace

int StrengthHelper::EnergyCrystalID() { return Economy().EnergyCrystal; }
int StrengthHelper::RandomBreakToolID() { return Economy().RandomBreakToolID; }
int StrengthHelper::FrozenItemID() { return Economy().FrozenItem; }
int StrengthHelper::RandomLowCrystalID() { return Economy().RandomLowCrystal; }
int StrengthHelper::RandomHighCrystalID() { return Economy().RandomHighCrystal; }
int StrengthHelper::ResetStoneLowID() { return Economy().ResetStoneLow; }
int StrengthHelper::ResetStoneHighID() { return Economy().ResetStoneHigh; }

// Screwdrivers

int StrengthHelper::RandomOneBreakTool(const std::vector<int>& exceptID) {
  return DrawOne(AllToolsBut(exceptID));
}

int StrengthHelper::RandomOneOwnedBreakTool(const std::vector<int>& exceptList) {
  const std::vector<int> tools = AllToolsBut(exceptList);
  std::vector<int> useful;
  // Useful means that the player has the trap and still has room for its tool. With tools 11, 12
  // and 13, of which only 12 meets both, 12 is certain; if none does, all three are in the draw.
  std::ranges::copy_if(tools, std::back_inserter(useful), [](int tool) {
    return IsOfOwnTrap(tool) && GameDataTool::GetTrapBreakUpToolRoom(tool) > 0;
  });
  return DrawOne(useful.empty() ? tools : useful);
}

std::vector<BreakToolData> StrengthHelper::RandomBreakTools(int numbers) {
  std::vector<int> onOffer;
  for (const BreakToolData& offer : GameDataTool::GetShopBreakToos()) onOffer.push_back(offer.mToolID);
  std::vector<int> rest = AllToolsBut(onOffer), tools;
  // A drawn tool leaves the rest, so none comes twice, and the loop ends early when the rest runs
  // out.
  while (std::ssize(tools) < numbers && !rest.empty()) {
    tools.push_back(DrawOne(rest));
    std::erase(rest, tools.back());
  }
  // When no drawn tool belongs to a trap of the player, one random place is drawn again with
  // preference for useful ones. Excluding the tools already drawn prevents a double, and a result
  // of 0 leaves the place as it was.
  if (!tools.empty() && std::ranges::none_of(tools, IsOfOwnTrap)) {
    const auto place = static_cast<size_t>(Random::Range(0, static_cast<int>(tools.size())));
    if (const int useful = RandomOneOwnedBreakTool(tools)) tools[place] = useful;
  }
  std::vector<BreakToolData> offers;
  std::ranges::transform(tools, std::back_inserter(offers), OfferOf);
  return offers;
}

std::vector<BreakToolData> StrengthHelper::RandomHoldTrapTools(int num) {
  const std::vector<int> traps = GameDataTool::GetTrapHoldIDs();
  std::vector<BreakToolData> offers;
  // GetRandomNum doesn't check the range when asked for one number, so an empty list must not get
  // that far.
  if (traps.empty()) return offers;
  // The numbers drawn are places in the list of traps, so no trap is picked twice.
  for (const int place : GetRandomNum(num, 0, static_cast<int>(traps.size())))
    offers.push_back(OfferOf(GameDataTool::GetTrapBreakUpToolID(traps[static_cast<size_t>(place)])));
  return offers;
}

std::vector<int> StrengthHelper::GetRandomNum(int num, int min, int max) {
  std::vector<int> numbers;
  // Without this test the loop below would never end, as it waits for more different numbers than
  // there are. Asked for 3 from 0 to below 2, it returns 0 and 1. A single number skips the test,
  // so the caller must see to it that max is above min.
  if (num != 1 && max - min < num) {
    Log::Error("RandomError: The number between max and min is less than num");
    for (int number = min; number < max; ++number) numbers.push_back(number);
    return numbers;
  }
  // A number that is already there is thrown away and drawn again.
  while (std::ssize(numbers) < num)
    if (const int number = Random::Range(min, max); std::ranges::count(numbers, number) == 0)
      numbers.push_back(number);
  return numbers;
}

// Crystals and stones

int StrengthHelper::RandomOneLowCrystal() { return DrawOne(LowCrystals()); }
int StrengthHelper::RandomOneHighCrystal() { return DrawOne(HighCrystals()); }
int StrengthHelper::RandomGroundCrystal() {
  return DrawOne({Economy().GroundCrystalLow, Economy().GroundCrystalHigh});
}
int StrengthHelper::RandomWallCrystal() {
  return DrawOne({Economy().WallCrystalLow, Economy().WallCrystalHigh});
}
int StrengthHelper::RandomReplaceCrystal() {
  return DrawOne({Economy().ReplaceCrystalLow, Economy().ReplaceCrystalHigh});
}
int StrengthHelper::RandomOneCrystal() {
  const ROIGlobalConfig& economy = Economy();
  return DrawOne({economy.GroundCrystalLow, economy.GroundCrystalHigh, economy.WallCrystalLow,
                  economy.WallCrystalHigh, economy.ReplaceCrystalLow, economy.ReplaceCrystalHigh});
}

// Draws with replacement and merges equal ids. If 7, 9 and 7 are drawn, the result is {7, 2}, {9,
// 1}. No ids, or a num of 0 or less, give an empty list.
std::vector<Int2> StrengthHelper::DrawCounted(int num, const std::vector<int>& ids) {
  std::vector<Int2> drawn;
  for (int i = 0; i < num && !ids.empty(); ++i) {
    const int id = DrawOne(ids);
    if (const auto known = std::ranges::find(drawn, id, &Int2::x); known != drawn.end())
      ++known->y;
    else
      drawn.push_back({id, 1});
  }
  return drawn;
}

std::vector<Int2> StrengthHelper::RandomMultipleLowCrystal(int num) {
  return DrawCounted(num, LowCrystals());
}
std::vector<Int2> StrengthHelper::RandomMultipleHighCrystal(int num) {
  return DrawCounted(num, HighCrystals());
}

// Equal ids stay separate here, unlike in DrawCounted, so the result has one entry for each draw.
std::vector<Int2> StrengthHelper::RandomMultipleCrystal(int num) {
  std::vector<Int2> drawn;
  for (int i = 0; i < num; ++i) drawn.push_back({RandomOneCrystal(), 1});
  return drawn;
}

std::vector<Int2> StrengthHelper::RandomResetStone(int count, float lowRate) {
  // The draw runs from 0 to 1000 inclusive, and values up to this one give the low stone. A rate
  // of 0.7 makes it 700, so 701 of the 1001 values are low.
  const int lastLow = static_cast<int>(std::nearbyint(RandomTotalCount * lowRate));
  std::vector<Int2> drawn;
  for (int i = 0; i < count; ++i)
    drawn.push_back(
        {Random::Range(0, RandomTotalCount + 1) <= lastLow ? ResetStoneLowID() : ResetStoneHighID(), 1});
  return drawn;
}

// Exchanges

void StrengthHelper::PayForRemoveAd() {
  if (!GameDataTool::GetRemoveInsADStatus()) return;
  // Taking the mark away is what keeps the next call from paying again.
  GameDataTool::SetRemoveInsAdStatus(false);
  UIUtilities::GetRemoveAdShow(PropComeFromType::RemoveAdCost);
}

void StrengthHelper::ChangeEnergyToBreakTool() {
  std::vector<Int2> tools;
  // One tool is drawn for each crystal. The tools are gathered first, so that a single window
  // shows them all.
  for (int i = GameDataTool::GetROIItemCount(EnergyCrystalID()); i > 0; --i) {
    const int tool = RandomOneOwnedBreakTool();
    if (tool == 0) break;  // the player keeps the crystals
    tools.push_back({tool, 1});
  }
  if (tools.empty()) return;
  // Only as many crystals go as tools were drawn: 5 tools cost 5 crystals.
  GameDataTool::ModifyROIItemCount(EnergyCrystalID(), -static_cast<int>(tools.size()),
                                   PropComeFromType::Translate, PropCostForType::Null);
  UIUtilities::GetItemAndShow(tools, PropComeFromType::Translate, {.itemScale = 0.7f});
}

void StrengthHelper::OpenKeptChests() {
  std::vector<Int2> chests;
  for (const int chest : {ShopHelper::kNormalChest, ShopHelper::kRareChest}) {
    const int count = GameDataTool::GetROIItemCount(chest);
    if (count == 0) continue;
    // The count has been read above, since clearing loses it. With the chests gone from the save,
    // a later call doesn't open them again.
    GameDataTool::ClearROIItemCount(chest);
    chests.push_back({chest, count});
  }
  if (!chests.empty()) UIUtilities::GetItemAndShow(chests, PropComeFromType::Translate);
}

// Takes all there is of one item and gives mul of the other for each: 3 items at a mul of 10
// become 30. With none to take, both changes are 0.
void StrengthHelper::TranslateOne(int removeID, int giveID, int mul) {
  const int count = GameDataTool::GetROIItemCount(removeID);
  GameDataTool::ModifyROIItemCount(removeID, -count, PropComeFromType::Null, PropCostForType::Translate);
  GameDataTool::ModifyROIItemCount(giveID, ShopHelper::Times(mul, count), PropComeFromType::Translate,
                                   PropCostForType::Null);
}

void StrengthHelper::TranslateToNewEnhanceItem() {
  const ROIGlobalConfig& economy = Economy();
  // Both loops end in the same common item; a high crystal is worth ten low ones.
  for (const int low : {economy.GroundCrystalLow, economy.ReplaceCrystalLow, economy.WallCrystalLow})
    TranslateOne(low, economy.EnhanceCommonItem, 1);
  for (const int high : {economy.GroundCrystalHigh, economy.ReplaceCrystalHigh, economy.WallCrystalHigh})
    TranslateOne(high, economy.EnhanceCommonItem, 10);
}

}  // namespace game
