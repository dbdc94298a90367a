/*
 * Collects the rewards of milestones up to a given ID into one list, marking each milestone as
 * claimed on the way, then passes that list on to be granted and shown. The claimed marks in the
 * save data keep a later call from paying the same milestone twice.
 */
#include "ui/screens/rewards/CandyMilestones.h"

#include "config/CfgManager.h"
#include "config/RewardTables.h"
#include "core/Chance.h"
#include "savedata/GameDataTool.h"
#include "shop/StrengthHelper.h"
#include "ui/screens/rewards/Rewards.h"

namespace game::CandyMilestones {

namespace {

void AddPack(const CandyCountRewardPackConfig& pack, std::vector<Int2>& rewards) {
  const auto add = [&](int id, int count) {
    // The random-tool ID is swapped for a drawn one before the check below, so a result of 0 adds
    // no reward.
    if (id == StrengthHelper::RandomBreakToolID()) id = StrengthHelper::RandomOneOwnedBreakTool();
    if (id != 0 && count >= 1) rewards.push_back({id, count});
  };
  for (size_t i = 0; i < std::min(pack.RewardIDs.size(), pack.RewardNums.size()); ++i)
    add(pack.RewardIDs[i], pack.RewardNums[i]);
  if (pack.RandomIDs.empty() || pack.RandomIDs.size() != pack.RandomWeights.size()) return;
  for (int i = 0; i < pack.RandomCount; ++i) {
    // The weights stay the same between draws, so one ID can come up twice and is then listed
    // twice.
    const auto drawn = DrawByWeight(pack.RandomWeights, std::identity());
    if (drawn != pack.RandomWeights.end())
      add(pack.RandomIDs[static_cast<size_t>(drawn - pack.RandomWeights.begin())], 1);
  }
}

}  // namespace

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

void ClaimUpTo(int last) { UIUtilities::GetItemAndShow(TakeUpTo(last), PropComeFromType::CandyReward); }

void ClaimAll() {
  const int unreached = GameDataTool::GetCanGetPos();
  // With milestone 4 the first unreached, this claims up to 3; -1 means that all are reached, so
  // no limit applies.
  ClaimUpTo(unreached == -1 ? INT_MAX : unreached - 1);
}

}  // namespace game::CandyMilestones
