// A level that teaches. Until its lessons are there it is played like any other.
#pragma once

#include "level/LevelLogic.h"
#include "savedata/GameDataTool.h"

namespace game {

class TutorialLevelLogic : public LevelLogic {
 public:
  explicit TutorialLevelLogic(int levelID) : LevelLogic(levelID) { GameDataTool::SetFirstEnterGame(); }
};

}  // namespace game
