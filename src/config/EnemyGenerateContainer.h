// The waves of a level, prepared when it starts: as they are written down, or drawn by rules.
#pragma once

#include <string>
#include <vector>

#include "config/WaveTables.h"

namespace game {

// As it is played: Round counts from 0. Without queues it is an empty round.
using EnemyGenerateRoundInfo = EnemyGeneratorInfo;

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
