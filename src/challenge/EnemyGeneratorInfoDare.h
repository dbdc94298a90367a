// The challenge's waves as the server writes them: '#' between the rounds, and in each
//
//   round, interval, enemy*count+enemy*count&next group, seconds between two, buffs, is super, other music
#pragma once

#include <map>
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "engine/base/OrderedMap.h"

namespace game {

struct EnemyGeneratorInfoOneRound {
  float Interval = 0;
  std::vector<std::vector<Int2>> EnemyNum;
  float BornSpeed = 0;
  std::vector<OrderedMap<std::string, float>> AdditionalBuff;
  bool IsSuperRound = false;
  bool IsVariationAudio = false;

  // What is missing or can't be read stays empty.
  void SetValue(const std::vector<std::string>& cells);
};

class EnemyGeneratorInfoDare {
 public:
  // From the current challenge.
  void Init();
  // Each row has as many cells as the first.
  static std::vector<std::vector<std::string>> ParseLines(std::string_view text);
  const EnemyGeneratorInfoOneRound* GetRecord(int round) const;
  int GetRoundCount() const { return static_cast<int>(roundToEnemy.size()); }
  // By their numbers. Those without a number, without thieves or with unknown ones are left out and logged.
  std::vector<const EnemyGeneratorInfoOneRound*> PlayableRounds() const;

 private:
  std::map<int, EnemyGeneratorInfoOneRound> roundToEnemy;
};

}  // namespace game
