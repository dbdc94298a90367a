// Reminders that the device shows while the game is closed.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class NotificationManager : public TMonoSingleton<NotificationManager> {
 public:
  // Reminds the player when the energy will be full again.
  void UpdateFullEnergyNotification(int currentEnergy);
};

}  // namespace game
