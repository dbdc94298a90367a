// While it lives, the shared generator gives the same numbers to all who are born on one cell in one round of
// this run. Afterwards it goes on by a number that it drew before, not by the clock, so that a run can be
// played again.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

class PathSeed {
 public:
  PathSeed(Int2 bornCell, int round, int extra = 0);
  PathSeed(const PathSeed&) = delete;
  PathSeed& operator=(const PathSeed&) = delete;
  ~PathSeed();

 private:
  uint64_t m_afterwards;
};

}  // namespace game
