// Rolls what is in chests and grants it at once; showing them comes after that.
#pragma once

#include <any>
#include <utility>
#include <vector>

#include "core/TMonoSingleton.h"
#include "engine/base/Delegate.h"
#include "engine/base/Math.h"
#include "shop/chests/ChestRewards.h"

namespace game {

struct ChestReward;

class ChestManager : public TMonoSingleton<ChestManager> {
 public:
  // The chests' rows of ChestInfo, which are those of the items.
  int LevelNormalID = 5014, LevelRareID = 5015, NormalID = 5012, RareID = 5013;
  int chestRewardNum = 3;  // draws for each chest
  FIELDS(ChestManager, LevelNormalID, LevelRareID, NormalID, RareID, chestRewardNum)

  // Of the shop's chests, in coins.
  int NormalPrice() const;
  int RarePrice() const;

  // Rolls, saves and shows them, and then the traps that were won. The callback comes last.
  void OpenMultipleChest(ChestType chestType, int num, Delegate<void()> closeCb = nullptr);
  // The chests and the traps won, for ShowChestOpen. It doesn't save.
  std::pair<std::vector<ChestInfoAndRewards>, std::vector<int>> OpenMultipleChestDontShow(ChestType chestType,
                                                                                          int num);
  void ShowChestOpen(std::vector<ChestInfoAndRewards> chests, std::vector<int> traps,
                     Delegate<void()> closeCb = nullptr);

  // One chest. Traps are not among what it returns: UnLockTraps presents them.
  std::vector<ChestRewardsConfig> GetChestRewards(ChestType chestType, int rewardsNum);
  // (item, count) as a chest would show them. Nothing is granted.
  static std::vector<ChestRewardsConfig> InvertChestReward(const std::vector<Int2>& rewards);
  // What can be drawn now.
  std::vector<const ChestReward*> GetPool(ChestType chestType) const;

  void OpenNextChest();
  void ClickSkip() { isSkipChest = true; }
  void UnLockTraps();

 private:
  std::vector<const ChestReward*> GetRewards(ChestType chestType, int rewardsNum) const;
  void GetAllRewards(ChestType chestType, int num);
  std::any ChestOnShow();
  void EndShow();

  std::vector<ChestInfoAndRewards> ChestsAndRewards;
  std::vector<int> TrapRewards;
  Delegate<void()> m_closeCb;
  int chestIndex = 0;  // of the one on show, from 1
  bool isSkipChest = false;
};

}  // namespace game
