#include "ui/screens/rewards/CandyMilestones.h"

#include <numeric>

#include "config/CfgManager.h"
#include "config/ROIGlobalConfig.h"
#include "config/RewardTables.h"
#include "engine/base/Random.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "shop/StrengthHelper.h"
#include "shop/chests/ChestManager.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/rewards/Rewards.h"

namespace game::CandyMilestones {

namespace {

void AddPack(const CandyCountRewardPackConfig& pack, std::vector<Int2>& rewards) {
  const auto add = [&](int id, int count) {
    const bool isAnyTool = id == ROIGlobalConfig::Get().RandomBreakToolID;
    if (count >= 1) rewards.push_back({isAnyTool ? StrengthHelper::RandomOneOwnedBreakTool() : id, count});
  };
  for (size_t i = 0; i < std::min(pack.RewardIDs.size(), pack.RewardNums.size()); ++i)
    add(pack.RewardIDs[i], pack.RewardNums[i]);
  if (pack.RandomIDs.empty() || pack.RandomIDs.size() != pack.RandomWeights.size()) return;
  const int sum = std::reduce(pack.RandomWeights.begin(), pack.RandomWeights.end());
  for (int i = 0; i < pack.RandomCount; ++i)
    add(pack.RandomIDs[WeightedIndex(pack.RandomWeights, Random::Range(1, sum + 1))], 1);
}

// Rolls and grants those among the rewards, and takes them out. Gives what shows them.
Action RollChests(std::vector<Int2>& rewards) {
  std::vector<ChestInfoAndRewards> chestRewards;
  std::vector<int> trapRewards;
  for (const auto [item, type] : {std::pair{ShopHelper::kNormalChest, ChestType::ShopNormal},
                                  {ShopHelper::kRareChest, ChestType::ShopRare}}) {
    int count = 0;
    for (const Int2 reward : rewards) count += reward.x == item ? reward.y : 0;
    std::erase_if(rewards, [item](Int2 reward) { return reward.x == item; });
    if (count == 0) continue;
    const auto [chests, traps] = ChestManager::Instance().OpenMultipleChestDontShow(type, count);
    chestRewards.insert(chestRewards.end(), chests.begin(), chests.end());
    trapRewards.insert(trapRewards.end(), traps.begin(), traps.end());
  }
  return [chestRewards, trapRewards] {
    if (!chestRewards.empty()) ChestManager::Instance().ShowChestOpen(chestRewards, trapRewards);
  };
}

}  // namespace

size_t WeightedIndex(const std::vector<int>& weights, int draw) {
  for (size_t i = 0; i < weights.size(); ++i)
    if ((draw -= weights[i]) <= 0) return i;
  return 0;
}

std::vector<Int2> TakeUpTo(int last) {
  std::vector<Int2> rewards;
  for (const CandyCountRewardInfoConfig& milestone :
       CfgManager::GetTable<CandyCountRewardInfoConfigTable>()) {
    if (milestone.ID > last || GameDataTool::IsGetCandyReward(milestone.ID)) continue;
    if (const auto* pack =
            CfgManager::GetTable<CandyCountRewardPackConfigTable>().GetRecord(milestone.PackID))
      AddPack(*pack, rewards);
    GameDataTool::SetGetCandyReward(milestone.ID);
  }
  return rewards;
}

void ClaimUpTo(int last) {
  std::vector<Int2> rewards = TakeUpTo(last);
  const Action showChests = RollChests(rewards);
  if (rewards.empty())
    showChests();
  else
    UIUtilities::GetItemAndShow(rewards, PropComeFromType::CandyReward, {.cb = showChests});
  UIUtilities::SaveAsyncAndTip();
}

void ClaimAll() {
  const int unreached = GameDataTool::GetCanGetPos();
  UIUtilities::GetItemAndShow(TakeUpTo(unreached == -1 ? INT_MAX : unreached - 1),
                              PropComeFromType::CandyReward);
  UIUtilities::SaveAsyncAndTip();
}

}  // namespace game::CandyMilestones
