// A run of the challenge: map and waves come from the server, every wave earns score, and the score a chest.
#pragma once

#include "challenge/DareManager.h"
#include "challenge/DareSettlementResult.h"
#include "level/LevelLogic.h"

namespace game {

// Keeps the state of one challenge run on top of LevelLogic: the settings, the last counted result
// and the revives used. Init fills the settings and starts Tick, which drives the round helpers in
// order; OnGameOver writes the result, and from there the run either resumes through Revive or
// ends through ShowEnd.
class DareLevelLogic : public LevelLogic {
 public:
  DareLevelLogic();

  int TotalRound() const override { return levelBaseConfig.TotalRound; }
  int FullHealth() const override { return levelBaseConfig.MaxHealth; }
  std::vector<TrapPlaceInfo> PresetTraps() const override;
  void Init(const std::set<int>& outGamePropIDs, bool isContinuePlay, bool isGoBreak) override;
  void Clear() override;
  // The player gives up.
  void GameOverFail();
  // Written at each game over, so before the first one it holds default values.
  const DareSettlementResult& Result() const { return dareSettlementResult; }

 private:
  Routine Tick(bool isRoundContinue, bool isBreakRecorver) override;
  void InitEnemyGenerate() override;
  void OnGameOver(bool isWin) override;
  void PreviewAllBornPoint() override;
  using LevelLogic::InitEnemy;
  void InitEnemy(int, EnemyController*) override {}  // nobody is introduced here
  void initCamera() override;

  bool BuildMap();
  static void FitEffect();
  static void ApplyAbilities();

  Routine SelectTraps();
  void BeginRounds(bool isRoundContinue);
  static void GiveStartCardBox();
  Routine WaitForRound(const RoundInfo& round, bool isFirst);
  Routine SpawnRound(const RoundInfo& round);
  std::optional<AudioType> getBGM(int round) const override;

  void DareCountResult(bool isWin);
  void GetRewardBox();
  void Revive();
  void RoundClear() { LevelLogic::RoundClear(); }
  void RoundInit();
  // The result was already counted when the candy was lost, so only the screens remain.
  void CancelRevive() { ShowEnd(false); }
  void ShowEnd(bool isWin);
  static void HideForOverShow();
  void ShowSettlement() const;
  static void BackToMainScene();

  LevelBaseConfig levelBaseConfig;
  DareSettlementResult dareSettlementResult;
  // Counts the revives taken; GameOverFail raises it to the limit instead.
  int reviveTimes = 0;
};

}  // namespace game
