// Stands for a level while the editor tests traps. So far it builds nothing.
#pragma once

#include "level/LevelLogic.h"

namespace game {

class VirtualLevelLogic : public LevelLogic {
 public:
  void InitSandbox() {}
  void ClearSandbox() {}
};

}  // namespace game
