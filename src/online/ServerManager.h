// The client of the game server. So far it only keeps the clock.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class ServerManager : public TMonoSingleton<ServerManager> {
 public:
  int64_t ServerTimestamp = 0;  // the server's clock, in Unix seconds
  bool IsOffline = false;
  void Offline() { IsOffline = true; }
};

}  // namespace game
