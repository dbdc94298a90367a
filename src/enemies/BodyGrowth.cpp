/*
 * Adds growth to a unit's body size up to a limit that follows from its radius, and never returns
 * less than the present size.
 */
#include "enemies/BodyGrowth.h"

#include "enemies/EnemyController.h"

namespace game {

float BodySizeGrownBy(const EnemyController& unit, float growth) {
  constexpr float kWidestRadius = 0.55f;  // on a road of one cell
  const float size = unit.BodySize(), radius = unit.GetBodyRadius(unit.NormalScale());
  if (radius <= 0) return size + growth;
  // Size 1 with radius 0.44 on one cell gives 0.55 / 0.44 = 1.25, so a growth of 0.5 ends there.
  const float largest = size * kWidestRadius * static_cast<float>(std::max(unit.Info().Grid, 1)) / radius;
  return std::max(size, std::min(size + growth, largest));
}

}  // namespace game
