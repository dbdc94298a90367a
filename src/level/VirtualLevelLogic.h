// Stands for a level while the editor tests traps: the edited map, with all the coins and candy there are.
#pragma once

#include "level/LevelLogic.h"

namespace game {

class VirtualLevelLogic : public LevelLogic {
 public:
  static constexpr int kLevelID = 1;  // its row in LevelInfo

  VirtualLevelLogic() : LevelLogic(kLevelID) {}
  void InitSandbox();
  void StartGame() { IsStart = true; }
  // The map stays.
  void ClearSandbox();

 private:
  static void StopListening();
};

}  // namespace game
