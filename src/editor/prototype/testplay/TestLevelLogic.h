// Plays the prototype's rounds. A round ends when its start tiles have sent everybody out. There are no traps
// and no coins, and the buffs are only summed up.
#pragma once

#include <any>
#include <memory>

#include "config/EnemyTables.h"
#include "core/Subscriptions.h"
#include "core/TMonoSingleton.h"
#include "editor/prototype/model/Rounds.h"

namespace game::prototype {

class MapData;

class TestLevelLogic {
 public:
  explicit TestLevelLogic(int levelID) : levelID(levelID) {}

  BuffSet EnemyBuffs;  // of all sets that have been drawn
  int CurrRound = 0;   // from 1, also while it is waited for

  void Init(const MapData& mapData, const RoundData& roundData);
  Routine Tick();
  // Those that have come: here they have no entrance to wait for.
  void StartBosses();
  // Takes the enemies away. The map stays.
  void Clear();

 private:
  void AddBuffs(const BuffSet* buffs);
  std::any GetValue(int attribute) const;
  void DeactiveStartPoint() { --activeStartPoint; }

  int levelID;
  Rounds rounds;
  BossCommonConfig m_bossConfig;  // of all bosses: one life, no shows
  int activeStartPoint = 0;       // so many are still sending
  Subscriptions m_subscriptions;
};

// Runs one at a time.
class LevelManager_ : public TMonoSingleton<LevelManager_> {
 public:
  std::unique_ptr<TestLevelLogic> CurrLeveLogic;

  void StartLevel(int levelID, const MapData& mapData, const RoundData& roundData);
  void StopLevel();

  void OnLateFrame() override;
};

}  // namespace game::prototype
