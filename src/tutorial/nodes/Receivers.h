// What chains begin with: each waits for one event of the game.
#pragma once

#include "levelmap/TileTypes.h"
#include "tutorial/TutorialNodeChain.h"

namespace game {
class TrapBase;
}

namespace game::TarnwickTutorial {

enum class GameOverState { Win, Fail, Both };

// The chain runs as soon as it is armed.
Node JustPass();

// The level

Node OnEnterScene();
Node OnFinishSelectTrap();
Node OnStartGame();
Node OnGameOver(GameOverState registerState);
// count: what is left after a loss.
Node OnCandyChanged(bool isIgnoreCount, int count);
// At least so many.
Node OnCoin(bool isIgnoreNum, int coin);

// Waves and thieves

Node OnClickNextWave();
Node OnRoundStart(int round);
Node OnNextWaveStart(int round);
Node OnRoundEnemyShow(int round, int index);
Node OnRoundGenerateOver();
Node OnRoundClear(int round);
Node ShowTrapBox(int round, int /*trapID*/);
// At that kill of the level, whatever the thief's type.
Node OnKillEnemy(int count);
Node OnEnemyEnterCheckZone();
Node OnGenerateFirstBuffEnemy();
// From that practice thief on, whenever one is gone. Never for 0.
Node OnGuineapigDisaper(int targetCount);
Node OnShowEnemyEnd(int enemyID);
// Those thieves of the round say a text each; the chain runs once all have.
Node ShowEnemyMessageBox(int round, std::vector<int> index, std::vector<std::string> contentKey,
                         int duration);

// Traps

Node OnCreateTrap(int trapID);
Node OnCancelCreatTrap(int trapID);
Node OnReleaseTrapDrag();
// A place has been confirmed, and isn't paid for yet. Only one chain at a time can hear this.
Node OnClickPlaceButton(int trapID);
// This and OnMoveTrapSuccess also when the lesson has let the player go without it.
Node OnCreatTrapSuccess(int trapID);
// The trap's buttons close, and it stands.
Node OnTrapCreateEnd(int trapID);
// The same, when such a tile lies within two cells before it; reversed, when none does.
Node CheckTrapPlaceForward(int trapID, TileType tileType, bool isConditionReverse);
Node OnShowOperationTip();
Node OnOperatePlacedTrap();
Node OnMoveTrapStart(NodeParamterRef<TrapBase> trap);
Node OnMoveTrap();
Node OnReleaseTrapMoveDrag();
Node OnCancelMoveTrap(int trapID);
Node OnMoveTrapSuccess(NodeParamterRef<TrapBase> trap);
Node OnCloseTrapSkillSelectPage();

}  // namespace game::TarnwickTutorial
