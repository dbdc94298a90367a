/*
 * Listens for enemy deaths and by chance summons a star where the enemy died, except after
 * drowning or entering the goal.
 */
#include "level/cards/kinds/AeroliteCard.h"

#include "core/EventIds.h"
#include "enemies/EnemyController.h"
#include "level/cards/kinds/Aerolite.h"

namespace game {

REGISTER_CARD(AeroliteCard, CardConfig_AeroliteCard)

void AeroliteCard::Init() {
  m_subscriptions.Add(EnemyEvent::EnemyDeath, {this, &AeroliteCard::OnEnemyDeath});
}

void AeroliteCard::OnEnemyDeath(EnemyController* enemy, EnemyDeathStyle style) {
  if (style == EnemyDeathStyle::Drown || style == EnemyDeathStyle::EnterGoal) return;
  // With 20 percent the bound is 1 - 0.2 = 0.8, so about one death in five passes.
  if (Random::Value() >= 1 - Share(config->SummonProbability))
    Aerolite::Summon(enemy->GetTransform().Position(), config->FallDamage);
}

}  // namespace game
