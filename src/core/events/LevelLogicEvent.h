// What happens in a running level.
#pragma once

#include <vector>

#include "core/Signal.h"
#include "engine/base/Math.h"

namespace game {

// Messages about waves, stages, coins and traps in a running level, told apart by their type
// alone. Some add nothing to their Signal base, others carry a few values with defaults, and the
// questions nest a Result that holds the reply. Enemies, transforms and the settlement travel as
// plain pointers that own nothing and start as null.
class EnemyController;
struct SettlementResult;

namespace LevelLogicEvent {

struct StartLevel : Signal {};
struct DeactiveStartPoint : Signal {};
struct AddEnemy {
  int id = 0;
  int count = 0;
};
// Not the same type as OperationEvent::NextRound, which is a bare Signal and carries no round.
struct NextRound {
  int round = 0;
  bool isSuperWave = false;
};
struct InitEnemy {
  int enemyId = 0;
  EnemyController* enemyController = nullptr;
};
struct EndNewEnemyShow : Signal {};
struct NextStage {
  int stage = 0;
};
// One answers.
struct GetCurrentGenerateEnemy {
  Int2 bornPoint;
  // An untouched reply has an empty list, so the asker can loop over it without a check.
  struct Result {
    std::vector<Int2> enemyList;
  };
};
// One answers.
struct GetCurrentRoundGenerateEnemy {
  struct Result {
    std::vector<Int2> enemyList;
  };
};
struct LoseCandy {
  int candy = 0;
};
struct AddHoldTrap {
  int trapID = 0;
  bool isUseUnlockEffect = false;
};
struct CoinChanged {
  int currCoin = 0;
};
struct LoseCandyWidthID {
  int enemyID = 0;
};
struct GotoNextRound : Signal {};
// All answer.
struct QueryHelperPos {
  int index = 0;
  struct Result {
    Transform* transform = nullptr;
  };
};
struct EnableHelpMode : Signal {};
struct PreStageInit : Signal {};
struct NextStageInit : Signal {};
struct NextStageClear : Signal {};
struct RoundPrepareCompleted : Signal {};
struct EnemyTotalCountChanged {
  int deltaCount = 0;
};
// The pointer is const, so listeners may read the settlement but not change it through this event.
struct OnGameEnd {
  const SettlementResult* Result = nullptr;
};
struct OnRestart : Signal {};
struct OnLevelExit : Signal {};
struct LevelInit : Signal {};
struct LevelClear : Signal {};
struct BackToSelect : Signal {};
struct BreakingBeforeGeneretor {
  bool isBreak = false;
};
struct OnGenerateRoundFinish {
  int Round = 0;
};
struct OnSelectTrap : Signal {};
struct OnPlaceStep : Signal {};
struct OnJumpWaitToWave {
  float duration = 0;
  int coinReward = 0;
};
struct OnAdCoinReward {
  Vec3 startPos;
  int coinReward = 0;
};
struct OnSettleRecycleTrapReward {
  // Unscoped, so the steps are written OnSettleRecycleTrapReward::OneSold and so on. They count
  // from Begin = 0 to Finish = 3.
  enum Operation { Begin, OneSold, AllSold, Finish };
  Operation operation = Begin;
  Vec2 coinsPos;
  int coinReward = 0;
  int trapCount = 0;
};
struct BackToGetTraps : Signal {};
struct OnGoNextWaveRealStart : Signal {};
struct OnStartSingleGame : Signal {};
struct OnShowCoinGet : Signal {};

}  // namespace LevelLogicEvent

}  // namespace game
