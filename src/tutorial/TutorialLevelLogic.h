// A level that teaches: only waves, of which it tells all. The lesson opens the views, starts it and ends it.
#pragma once

#include "core/Subscriptions.h"
#include "level/LevelLogic.h"

namespace game {

class TutorialLevelLogic : public LevelLogic {
 public:
  int TutorialPointerMask = 0;  // arrows in a trap's menu, by bit: 0 move, 2 upgrade, 3 auto attack, 4 sell

  explicit TutorialLevelLogic(int levelID);
  bool GetStartGame() const { return IsStart; }

  void Init(const std::set<int>& outGamePropIDs, bool isContinuePlay, bool isGoBreak) override;
  void Clear() override;
  void BackScene() override;
  void IncreaseEnemyKillCount(int type, int count) override;

 private:
  using LevelLogic::InitEnemy;
  Routine Tick(bool isRoundContinue, bool isBreakRecorver) override;
  void OnGameOver(bool isWin) override;
  void InitEnemy(int enemyID, EnemyController* enemy) override;
  float getGenerateProgressBigRound() const override;

  Routine PlayWave(const RoundInfo& round);

  int enemyKillCount = 0;
  bool m_isNextWaveBtnTotallyFill = false;
  Subscriptions m_lessonEvents;
};

}  // namespace game
