/*
 * With each pulse, freezes the enabled units of the enemy camp and plays the effect over the map.
 * Bosses aren't left out here, as they are by ChickenCard.
 */
#include "level/cards/kinds/CrazyFrozenCard.h"

#include "config/AudioType.h"
#include "enemies/EnemyController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "level/cards/CardEffects.h"

namespace game {

REGISTER_CARD(CrazyFrozenCard, CardConfig_CrazyFrozen)

void CrazyFrozenCard::Pulse() {
  constexpr int kSnowDay = 1120;
  for (const Ref<EnemyController>& unit : EnemyGenerator::Instance().EnemyList())
    if (unit && unit->IsEnabled() && unit->IsEnemyCamp()) unit->Frozen(config->Duration, false);
  CardEffects::PlayOverMap(kSnowDay, AudioType::trap_effect_stonewall_sand);
}

}  // namespace game
