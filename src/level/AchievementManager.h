// Gives the player achievements, for a deed or for a statistic that reaches its goal, and shows each new one.
#pragma once

#include <deque>

#include "core/TMonoSingleton.h"
#include "savedata/AchievementTypes.h"

namespace game {

class AchievementManager : public TMonoSingleton<AchievementManager> {
 public:
  // Once the player's record is there. Before that nothing is unlocked.
  void Init();

  void UnlockAchivement(AchievementType type);
  void AddStats(AchievementStatType type, int deltaValue);
  void SetStats(AchievementStatType type, int data);

  void OnFrame() override { PopWaitUnlock(); }

 private:
  void PopUnlockView();
  void PopWaitUnlock();

  bool m_isInit = false;
  bool m_isLoading = false;
  std::deque<AchievementType> m_unlockedAchiID;  // the first one is being shown
};

}  // namespace game
