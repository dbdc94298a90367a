// Reminders that the device shows while the game is closed.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class NotificationManager : public TMonoSingleton<NotificationManager> {
 public:
  // One reminder of each kind waits at the most.
  static constexpr int FullEnergyNotID = 10001, SignInRewardNotID = 10002, DareChallengeNotID = 10003;

  // Reminds the player when the energy will be full again.
  void UpdateFullEnergyNotification(int currentEnergy);
  // Reminds the player of the next day's gift, and each day after it. final: there are no more.
  void UpdateSignInRewardNotification(bool final);
  // Reminds the player tomorrow of the chest that the challenge has earned.
  void UpdateDareChallengeNotification(bool canGetReward);
};

}  // namespace game
