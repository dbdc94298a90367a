/*
 * Raises trap damage and prices through two global buffs, and shows a view as long as they last.
 * By default the entries are 1.0 and 0.5.
 */
#include "level/cards/kinds/PriceFluctuationCard.h"

#include "core/UIViewName.h"
#include "traps/TrapManager.h"
#include "ui/UIManager.h"

namespace game {

REGISTER_CARD(PriceFluctuationCard, CardConfig_PriceFluctuation)

void PriceFluctuationCard::Init() {
  TrapManager::Instance().GlobalDamageBuff.Set(Share(config->DamageRate), -1, "DareTrapDamage");
  TrapManager::Instance().GlobalPriceBuff.Set(Share(config->PriceUpRate), -1, "DareTrapPrice");
  UIManager::OpenView(UIViewName::ReduceCDEffectView);
}

void PriceFluctuationCard::Clear() {
  // The name differs from TrapDamageCard's, so removing this entry leaves that card's alone.
  TrapManager::Instance().GlobalDamageBuff.RemoveBuff("DareTrapDamage");
  TrapManager::Instance().GlobalPriceBuff.RemoveBuff("DareTrapPrice");
  UIManager::CloseView(UIViewName::ReduceCDEffectView);
}

}  // namespace game
