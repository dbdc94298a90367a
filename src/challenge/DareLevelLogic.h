// A run of the challenge. So far it only names its level.
#pragma once

#include "level/LevelLogic.h"

namespace game {

class DareLevelLogic : public LevelLogic {
 public:
  DareLevelLogic() : LevelLogic(30001) {}
  // The player gives up.
  void GameOverFail() { OnGameFailed(); }
};

}  // namespace game
