/*
 * Raises damage through a single global buff, while Equip changes only how a trap looks.
 */
#include "level/cards/kinds/TrapDamageCard.h"

#include "fx/sound/AudioManager.h"
#include "level/cards/CardEffects.h"

namespace game {

REGISTER_CARD(TrapDamageCard, CardConfig_TrapDamage)

void TrapDamageCard::Init() {
  TrapManager::Instance().GlobalDamageBuff.Set(Share(config->DamageRate), -1, "TrapDamageCard");
  // The override replaces the base's Init, so that has to be called by name to run at all.
  ATrapCard::Init();
  AudioManager::Instance().PlayAudio(AudioType::rogue_trapbetter);
}

void TrapDamageCard::Clear() { TrapManager::Instance().GlobalDamageBuff.RemoveBuff("TrapDamageCard"); }

void TrapDamageCard::Equip(TrapBase& trap) { CardEffects::Dress(trap, "Shine"); }

}  // namespace game
