// Owns the rounds of the level that is edited. A click on the map chooses a start tile, or the goal of those
// who leave it.
#pragma once

#include "editor/prototype/model/RoundData.h"
#include "editor/prototype/tools/ATool.h"

namespace game::prototype {

class EnemyTool : public ATool {
 public:
  // The rounds as they are now.
  RoundData GetRoundData() const;

 private:
  void InitOnce_() override;
  void OnDisable() override;
  void Refresh_() override;

  void ServeRounds();
  void ServeStartPoints();
  void ServeBuffs();
  // Passes the event on to what leaves its start tile in the current round, if anything does.
  template <class... Args>
  void ServeQueue(EventId<void(Int2, Args...)> event, void (Rounds::EnemyGenInfo::*change)(Args...));

  int RoundCount() const { return static_cast<int>(rounds.RoundInfos.size()); }
  Rounds::RoundInfo& CurrentRound() { return rounds.RoundInfos.at(static_cast<size_t>(currRound - 1)); }
  void InsertRound(bool isBefore);
  void RemoveRound();
  void SelectTarget(Int2 cell);

  Rounds rounds;
  Int2 currStartPointIndex = Vector2IntExt::Null;
  int currRound = 1;
  bool selectingTargetPoint = false;
};

}  // namespace game::prototype
