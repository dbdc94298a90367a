// The level that runs, and what is known of all levels.
#pragma once

#include <vector>

#include "core/GameTypes.h"
#include "core/TMonoSingleton.h"

namespace game {

class LevelManager : public TMonoSingleton<LevelManager> {
 public:
  LevelMode CurrentLevelMode = LevelMode::Easy;
  bool IsInGame = false;        // from a level's beginning until it is cleared away
  int PathFindingSeedBase = 0;  // drawn anew for each run of a level

  // First and last level ids of the current season.
  static std::vector<Int2> GetLevelIDRange();
  // The levels that can be selected, in the table's order; the index counts from 1, -1 when there is none.
  static int GetMainLevelCount();
  static int GetMainLevelTrueIdByIndex(int index);
};

}  // namespace game
