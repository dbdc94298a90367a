// A level that teaches. Until its lessons are there it is played like any other.
#pragma once

#include "level/LevelLogic.h"
#include "savedata/GameDataTool.h"

namespace game {

class TutorialLevelLogic : public LevelLogic {
 public:
  int TutorialPointerMask = 0;  // arrows in a trap's menu, by bit: 0 move, 2 upgrade, 3 auto attack, 4 sell

  explicit TutorialLevelLogic(int levelID) : LevelLogic(levelID) { GameDataTool::SetFirstEnterGame(); }

 private:
  void OnGameOver(bool isWin) override {
    IsGaming = false;
    CountResult(isWin);
    EventManager_::Instance().DispatchEvent(LevelLogicEvent::OnGameEnd{&settlementResult});
    BackScene();
  }
};

}  // namespace game
