/*
 * Goes once through the level's candidates and picks a random number of them. GetVirtualObstacles
 * holds a PathSeed during the draw, so the same cell and round give the same choice.
 */
#include "levelmap/paths/VirtualObstacles.h"

#include "core/GlobalInfos.h"
#include "engine/base/Random.h"
#include "levelmap/paths/PathSeed.h"

namespace game {

std::vector<VirtualObstacle> GetRandomVirtualObstacles() {
  const auto* candidates = GlobalInfos::Get(TerrainAttribute::VirtualWallList);
  if (!candidates) return {};
  const int cost = static_cast<int>(GlobalInfos::Get(TerrainAttribute::VirtualWallObsWeight));
  int left = static_cast<int>(candidates->size());
  int wanted = Random::Range(GlobalInfos::Get(LevelLogicAttribute::MinVirtualObstacle), left + 1);
  std::vector<VirtualObstacle> chosen;
  // With 2 wanted of 4, the first is taken with chance 2/4. The next then has 1/3 if that one was
  // taken, otherwise 2/3.
  for (const Int2 cell : *candidates) {
    // Each is as likely as the others. When all are wanted, chance has no say.
    const bool isChosen = wanted > 0 && (wanted >= left || Random::Value() <= static_cast<float>(wanted) /
                                                                                  static_cast<float>(left));
    --left;
    if (!isChosen) continue;
    chosen.push_back({cell, cost});
    --wanted;
  }
  return chosen;
}

std::vector<VirtualObstacle> GetVirtualObstacles(Int2 bornCell, int round) {
  const PathSeed seed(bornCell, round);
  return GetRandomVirtualObstacles();
}

}  // namespace game
