/*
 * Turns a chest's weighted table into granted items, then leads the player through them.
 * GetChestRewards takes one chest through GetPool, GetRewards and CountDraws and grants what comes
 * out; traps go to TrapRewards instead of the returned list. ShowChestOpen opens one panel and
 * OpenNextChest refills it for each further chest, until EndShow hands the traps and the callback
 * to TrapPacks. The lists, the index and the skip flag are members, so one show runs at a time.
 */
#include "shop/chests/ChestManager.h"

#include "config/CfgManager.h"
#include "config/ConstantContainer.h"
#include "config/ItemTables.h"
#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "shop/StrengthHelper.h"
#include "shop/traps/TrapPacks.h"
#include "traplab/TrapLabManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/chests/OpenChestPanel.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

REGISTER_CLASS(ChestManager)

namespace {
constexpr int kLowResetStone = 5009, kHighResetStone = 5010, kCommonMaterial = 5011;
// These stand for something that is drawn in turn.
constexpr int kAnyBreakTool = ConstantContainer::BREAK_TOOL_BASE_INDEX_OFFSET, kAnyNewTrap = 7001;

// CountDraws passes the id from the table, not the trap or tool drawn for it, since only
// kAnyNewTrap and kAnyBreakTool lead to those two kinds.
ChestRewardsType KindOfReward(int id) {
  switch (id) {
    case kLowResetStone:
      return ChestRewardsType::lowResetStone;
    case kHighResetStone:
      return ChestRewardsType::HighResetStone;
    case kCommonMaterial:
      return ChestRewardsType::EnhanceCommonItem;
    case kAnyBreakTool:
      return ChestRewardsType::BreakTool;
    case kAnyNewTrap:
      return ChestRewardsType::TrapSell;
    default:
      return ChestRewardsType::Prop;
  }
}

const ChestReward* RewardRow(ChestType type, int id) {
  switch (type) {
    case ChestType::LevelNormal:
      return CfgManager::GetTable<LevelNormalChestRewardsTable>().GetRecord(id);
    case ChestType::LevelRare:
      return CfgManager::GetTable<LevelRareChestRewardsTable>().GetRecord(id);
    case ChestType::ShopNormal:
      return CfgManager::GetTable<NormalChestRewardsTable>().GetRecord(id);
    case ChestType::ShopRare:
      return CfgManager::GetTable<RareChestRewardsTable>().GetRecord(id);
  }
  return nullptr;
}

int ChestPrice(int id) {
  const ChestInfo* chest = CfgManager::GetTable<ChestInfoTable>().GetRecord(id);
  return chest ? chest->Price : 0;
}

// One entry for each thing, in the order of the draws.
std::vector<ChestRewardsConfig> CountDraws(const std::vector<const ChestReward*>& draws) {
  std::vector<ChestRewardsConfig> rewards;
  for (const ChestReward* draw : draws) {
    const int count = Random::Range(draw->Min, draw->Max);
    // Drawn anew for each draw, so two draws of kAnyBreakTool can bring two different tools.
    const int id = draw->ID == kAnyNewTrap     ? TrapLabManager::Instance().GetRandomSellTrap()
                   : draw->ID == kAnyBreakTool ? StrengthHelper::RandomOneOwnedBreakTool()
                                               : draw->ID;
    // GetRandomSellTrap gives -1 when it has no trap to offer; such a draw brings nothing.
    if (id < 1) continue;
    // Draws of 5011 with 2, 5009 with 1 and 5011 with 3 become two entries: 5011 with 5, then 5009
    // with 1.
    if (const auto known = std::ranges::find(rewards, id, &ChestRewardsConfig::itemID);
        known != rewards.end())
      known->itemCount += count;
    else
      rewards.push_back({id, count, KindOfReward(draw->ID)});
  }
  return rewards;
}

void GrantFromChest(int id, int count) {
  GameDataTool::ModifyROIItemCount(id, count, PropComeFromType::Shop, PropCostForType::Null);
}

// Those beyond their limit become coins; the screwdriver is shown all the same.
void GrantBreakTools(const ChestRewardsConfig& tools, std::vector<ChestRewardsConfig>& shown) {
  bool isTranslated = false;
  const std::vector<Int2> due = UIUtilities::GetTrueItem(tools.itemID, tools.itemCount, isTranslated, true);
  // A single entry after a translation means that all the tools became coins. The tool is then
  // shown with a count of 0, ahead of the coins.
  if (isTranslated && due.size() == 1) shown.push_back({tools.itemID, 0, ChestRewardsType::BreakTool});
  for (const auto [id, count] : due) {
    GrantFromChest(id, count);
    shown.push_back(
        {id, count,
         UIUtilities::CheckIsBreakUpTool(id) ? ChestRewardsType::BreakTool : ChestRewardsType::Coin});
  }
}
}  // namespace

int ChestManager::NormalPrice() const { return ChestPrice(NormalID); }
int ChestManager::RarePrice() const { return ChestPrice(RareID); }

// Rolling

std::vector<const ChestReward*> ChestManager::GetPool(ChestType chestType) const {
  // The type is the index, so the ids must stand in the order of ChestType's values.
  const int ids[] = {LevelNormalID, LevelRareID, NormalID, RareID};
  const ChestInfo* chest = CfgManager::GetTable<ChestInfoTable>().GetRecord(ids[static_cast<int>(chestType)]);
  std::vector<const ChestReward*> pool;
  if (!chest) return pool;
  const bool hasAllTraps =
      std::ranges::all_of(TrapLabManager::Instance().GetAllTrap(), GameDataTool::HasTrap);
  for (const int id : chest->Items) {
    const ChestReward* row = RewardRow(chestType, id);
    // Rows without weight stay out, and so does the trap entry once the player has every trap, as
    // it could bring no new one.
    if (row && row->Weight > 0 && !(id == kAnyNewTrap && hasAllTraps)) pool.push_back(row);
  }
  return pool;
}

// Each unit of weight is a ticket that can be drawn once.
std::vector<const ChestReward*> ChestManager::GetRewards(ChestType chestType, int rewardsNum) const {
  const std::vector<const ChestReward*> pool = GetPool(chestType);
  int total = 0;
  for (const ChestReward* row : pool) total += row->Weight;
  std::vector<const ChestReward*> draws;
  // A ticket walks down the weights until it falls below 0. With weights 50, 30 and 20, ticket 60
  // leaves 10 after the first row and -20 after the second, so it draws the second; tickets 0 to
  // 49 draw the first.
  for (int ticket : StrengthHelper::GetRandomNum(rewardsNum, 0, total)) {
    const auto hit =
        std::ranges::find_if(pool, [&](const ChestReward* row) { return (ticket -= row->Weight) < 0; });
    if (hit != pool.end()) draws.push_back(*hit);
  }
  const bool isBought = chestType == ChestType::ShopNormal || chestType == ChestType::ShopRare;
  const ChestReward* material = RewardRow(chestType, kCommonMaterial);
  // A bought chest with 2 or more draws is sure of the common material. It replaces the first
  // draw, so the number of draws stays the same, and its row is read directly, whatever its
  // weight.
  if (isBought && rewardsNum >= 2 && material && !draws.empty()) draws.front() = material;
  return draws;
}

std::vector<ChestRewardsConfig> ChestManager::GetChestRewards(ChestType chestType, int rewardsNum) {
  std::vector<ChestRewardsConfig> shown;
  for (const ChestRewardsConfig& reward : CountDraws(GetRewards(chestType, rewardsNum))) {
    if (reward.rewardsType == ChestRewardsType::BreakTool) {
      GrantBreakTools(reward, shown);
    } else if (reward.rewardsType == ChestRewardsType::TrapSell) {
      // Added before the next chest is rolled, so that GetPool can take it into account. The count
      // isn't used.
      GameDataTool::AddNewTrap(reward.itemID);
      TrapRewards.push_back(reward.itemID);
    } else {
      GrantFromChest(reward.itemID, reward.itemCount);
      shown.push_back(reward);
    }
  }
  return shown;
}

void ChestManager::GetAllRewards(ChestType chestType, int num) {
  // Only the lists for showing are dropped; what they name was granted when it was rolled. Traps
  // from a lone GetChestRewards need UnLockTraps before this, or they are not presented.
  ChestsAndRewards.clear();
  TrapRewards.clear();
  for (int i = 0; i < num; ++i)
    ChestsAndRewards.push_back({chestType, GetChestRewards(chestType, chestRewardNum)});
}

std::vector<ChestRewardsConfig> ChestManager::InvertChestReward(const std::vector<Int2>& rewards) {
  std::vector<ChestRewardsConfig> shown;
  for (const auto [id, count] : rewards) shown.push_back({id, count, KindOfReward(id)});
  return shown;
}

std::pair<std::vector<ChestInfoAndRewards>, std::vector<int>> ChestManager::OpenMultipleChestDontShow(
    ChestType chestType, int num) {
  GetAllRewards(chestType, num);
  return {ChestsAndRewards, TrapRewards};
}

// Showing

void ChestManager::OpenMultipleChest(ChestType chestType, int num, Delegate<void()> closeCb) {
  GetAllRewards(chestType, num);
  // Saved before the show, so the rewards don't depend on the panel being watched to its end.
  UIUtilities::SaveAndTip();
  ShowChestOpen(ChestsAndRewards, TrapRewards, std::move(closeCb));
}

void ChestManager::ShowChestOpen(std::vector<ChestInfoAndRewards> chests, std::vector<int> traps,
                                 Delegate<void()> closeCb) {
  ChestsAndRewards = std::move(chests);
  TrapRewards = std::move(traps);
  m_closeCb = std::move(closeCb);
  isSkipChest = false;
  chestIndex = 1;
  // With no chests, the traps and the callback still get their turn.
  if (ChestsAndRewards.empty()) return EndShow();
  UIManager::OpenView(UIViewName::OpenChestPanel, ChestOnShow());
}

std::any ChestManager::ChestOnShow() {
  const ChestInfoAndRewards& chest = ChestsAndRewards[static_cast<size_t>(chestIndex - 1)];
  return OpenChestPanel::Params{.rewards = chest.rewards,
                                .doneShowCallBack = {this, &ChestManager::OpenNextChest},
                                .chestType = chest.type,
                                .mIndex = chestIndex,
                                .chestCount = static_cast<int>(ChestsAndRewards.size()),
                                .isSkip = isSkipChest,
                                .skipCallBack = {this, &ChestManager::ClickSkip}};
}

void ChestManager::OpenNextChest() {
  IUIView* panel = UIManager::GetUniqueOpeningView(UIViewName::OpenChestPanel);
  // With 3 chests the index goes to 2 and 3, each time resetting the same panel; the next call
  // makes it 4 and ends the show. A panel that is already gone ends it too.
  if (panel && ++chestIndex <= std::ssize(ChestsAndRewards)) return panel->ResetView(ChestOnShow());
  UIManager::CloseView(panel);
  EndShow();
}

void ChestManager::EndShow() {
  // Both members are emptied before the call, so a callback that opens chests again finds them
  // free and nothing is presented twice.
  TrapPacks::UnLockTraps(std::exchange(TrapRewards, {}), std::exchange(m_closeCb, nullptr));
}

void ChestManager::UnLockTraps() { TrapPacks::UnLockTraps(std::exchange(TrapRewards, {})); }

}  // namespace game
