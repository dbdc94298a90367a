/*
 * Draws a number to go on with before it seeds the shared generator; the destructor seeds it again
 * with that number.
 */
#include "levelmap/paths/PathSeed.h"

#include "engine/base/Random.h"
#include "savedata/RunningLevel.h"

namespace game {

PathSeed::PathSeed(Int2 bornCell, int round, int extra) {
  const auto draw = [] { return static_cast<uint64_t>(Random::Range(0, INT_MAX)); };
  m_afterwards = draw() << 31;
  m_afterwards |= draw();
  // Round 3 at cell (4, 5) gives 30504, plus the run's base and extra.
  const int64_t seed = int64_t{round} * 10000 + int64_t{bornCell.y} * 100 + bornCell.x +
                       RunningLevel::Get().PathFindingSeedBase + extra;
  Random::Seed(static_cast<uint32_t>(seed));
}

PathSeed::~PathSeed() { Random::Seed(m_afterwards); }

}  // namespace game
