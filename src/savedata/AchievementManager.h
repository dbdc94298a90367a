// Gives the player achievements, for a deed or for a statistic that reaches its goal, and shows each new one.
#pragma once

#include <deque>

#include "core/TMonoSingleton.h"
#include "engine/base/Delegate.h"
#include "savedata/AchievementTypes.h"

namespace game {

class AchievementManager : public TMonoSingleton<AchievementManager> {
 public:
  // Shows an achievement, and tells when that has ended. Its view registers it.
  using Popup = void (*)(AchievementType type, Delegate<void()> closed);
  static bool Register(Popup popup) {
    s_popup = popup;
    return true;
  }

  // Once the player's record is there. Before that nothing is unlocked.
  void Init();

  void UnlockAchivement(AchievementType type);
  void AddStats(AchievementStatType type, int deltaValue);
  void SetStats(AchievementStatType type, int data);

  void OnFrame() override { PopWaitUnlock(); }

 private:
  void PopUnlockView();
  void PopWaitUnlock();

  static inline Popup s_popup = nullptr;

  bool m_isInit = false;
  bool m_isLoading = false;
  std::deque<AchievementType> m_unlockedAchiID;  // the first one is being shown
};

}  // namespace game
