// Rounds as a flat record, without empty buff sets and without start tiles that nobody leaves.
#pragma once

#include <optional>

#include "editor/prototype/model/Rounds.h"
#include "savedata/ASaveableData.h"

namespace game::prototype {

class RoundData : public TSaveableData<RoundData, 0, 0> {
 public:
  // For each round a list, or none.
  template <class T>
  using PerRound = std::vector<std::optional<std::vector<T>>>;

  int roundCount = 0;
  std::vector<float> roundIntervals;
  PerRound<std::vector<BuffValue>> roundBuffsList;
  // These four have one entry for each start tile.
  PerRound<Int2> roundStartPoints, roundTargetPoints;
  PerRound<float> roundGenEenmySpeed;
  PerRound<std::vector<EnemyCount>> roundGenEnemyCounts;
  FIELDS(RoundData, roundCount, roundIntervals, roundBuffsList, roundStartPoints, roundTargetPoints,
         roundGenEenmySpeed, roundGenEnemyCounts)

  void UpdateData(const Rounds& rounds);
  std::string ToString() const;

 private:
  void AddBuffSets(const Rounds::RoundInfo& round);
  void AddStartPoints(const Rounds::RoundInfo& round);
  std::string BuffsText(size_t round) const;
  std::string StartPointsText(size_t round) const;
};

}  // namespace game::prototype
