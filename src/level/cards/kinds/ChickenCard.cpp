/*
 * With each pulse, picks a random unit of the enemy camp and generates a doll to stand in for it
 * for a while. The swap happens in the callback given to the generator. If the victim is a doll
 * already, only its timer starts again.
 */
#include "level/cards/kinds/ChickenCard.h"

#include "core/Chance.h"
#include "enemies/allies/DollController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/sound/AudioManager.h"

namespace game {

REGISTER_CARD(ChickenCard, CardConfig_Chicken)

namespace {
EnemyController* PickVictim() {
  std::vector<EnemyController*> fit;
  for (const Ref<EnemyController>& unit : EnemyGenerator::Instance().EnemyList())
    if (unit && !unit->IsBoss() && unit->IsEnabled() && !unit->IsDead() && unit->IsEnemyCamp())
      fit.push_back(unit);
  return fit.empty() ? nullptr : AnyOf(fit);
}

void TurnIntoDoll(EnemyController* victim, EnemyController& unit, int healthRate, float duration) {
  auto* doll = unit.As<DollController>();
  // By now the victim may be dead or gone, and then the new unit has nobody to replace and is
  // removed.
  if (!doll || !victim || victim->IsDead()) return Destroy(&unit.Owner());
  const float health = victim->CurrHP() * Share(healthRate);
  doll->Info().Health = health;
  doll->SetCurrHP(health);
  // The victim gets the reduced health too: with 500 left and a rate of 20, both have 100.
  victim->SetCurrHP(health);
  doll->Replace(*victim, duration);
}
}  // namespace

void ChickenCard::Pulse() {
  const Ref<EnemyController> victim = PickVictim();
  if (!victim) return;
  AudioManager::Instance().PlayAudio(AudioType::rogue_chicken);
  if (auto* doll = victim->As<DollController>()) return doll->ResetTimer(config->Duration);
  // Rate and duration are copied, so the callback doesn't need the card.
  const auto turn = [victim, rate = config->HealthRate, duration = config->Duration](EnemyController& doll) {
    TurnIntoDoll(victim, doll, rate, duration);
  };
  EnemyGenerator::Instance().Generate(config->DollID, victim->GetTransform().Position(), victim->goalPos,
                                      turn, EnemyShow::kNone, true);
}

}  // namespace game
