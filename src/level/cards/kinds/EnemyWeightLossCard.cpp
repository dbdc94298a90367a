/*
 * Keeps a named entry in the generator's mass buff from Init until Clear, which must use the same
 * name.
 */
#include "level/cards/kinds/EnemyWeightLossCard.h"

#include "config/AudioType.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "level/cards/CardEffects.h"

namespace game {

REGISTER_CARD(EnemyWeightLossCard, CardConfig_EnemyWeightLoss)

void EnemyWeightLossCard::Init() {
  constexpr int kUpdraught = 1117;
  // What is set is the share that remains: 20 percent gives 0.8.
  EnemyGenerator::Instance().GlobalMassBuff.Set(1 - Share(config->WeightLossRate), -1, "EnemyWeightLossCard");
  CardEffects::PlayOverMap(kUpdraught, AudioType::rogue_upwardwind);
}

void EnemyWeightLossCard::Clear() {
  EnemyGenerator::Instance().GlobalMassBuff.RemoveBuff("EnemyWeightLossCard");
}

}  // namespace game
