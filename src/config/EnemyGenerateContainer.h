// The waves of a level, prepared when it starts: as they are written down, or drawn by rules.
#pragma once

#include <string>
#include <vector>

#include "config/WaveTables.h"

namespace game {

// Without queues it is an empty round.
struct EnemyGenerateRoundInfo {
  int Round = 0;                             // from 0
  float Interval = 0;                        // the pause before it
  std::vector<std::vector<Int2>> BornPoint;  // groups of cells
  std::vector<Int2> TargetPoint;             // the goal of each group
  // One queue of (enemy, count) for each cell, in the order of the cells of all groups.
  std::vector<std::vector<Int2>> EnemyNum;
  float BornSpeed = 0;                                         // seconds between two enemies of a queue
  std::vector<OrderedMap<std::string, float>> AdditionalBuff;  // percents; the level takes one of the sets
  bool IsSuperRound = false;
  bool IsVariationAudio = false;
};

class EnemyGenerateContainer {
 public:
  virtual ~EnemyGenerateContainer() = default;

  // For containers that know their waves themselves.
  virtual void Fill() {}
  // roundRange: from 0, without its end. From a missing row on, the rounds are empty.
  virtual void Fill(EnemyGeneratorInfoTable table, int level, LevelMode mode, Int2 roundRange);
  // Seeds the shared random generator.
  void Fill(EnemyGeneratorInfoRandomTable table, int level, LevelMode mode, Int2 roundRange, int randomSeed);

  // From 1; none when there is no such round.
  const EnemyGenerateRoundInfo* GetRound(int round) const;
  virtual int GetRoundCount() const { return static_cast<int>(generateRoundInfo.size()); }

 protected:
  std::vector<EnemyGenerateRoundInfo> generateRoundInfo;
};

}  // namespace game
