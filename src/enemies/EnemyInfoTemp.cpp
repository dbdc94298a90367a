/*
 * Applies the coin and mass buffs of the whole level to a unit's stored numbers, reading them from
 * EnemyGenerator at each call.
 */
#include "enemies/EnemyInfoTemp.h"

#include "enemies/spawning/EnemyGenerator.h"

namespace game {

int EnemyInfoTemp::Reward() const {
  return static_cast<int>(
      std::ceil(EnemyGenerator::Instance().GlobalCoinBuff.Value() * static_cast<float>(reward)));
}

float EnemyInfoTemp::Mass() const {
  constexpr float kLeastDivisor = 0.01f;
  if (Type == EnemyType::Boss) return mass;
  // The floor keeps a buff of zero from dividing by zero.
  return mass / std::max(EnemyGenerator::Instance().GlobalMassBuff.Value(), kLeastDivisor);
}

}  // namespace game
