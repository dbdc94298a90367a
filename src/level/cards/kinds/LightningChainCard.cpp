/*
 * Gives a lightning processor to each trap that it equips. The card keeps no list of them, so
 * Clear goes through all traps in the game and skips null entries.
 */
#include "level/cards/kinds/LightningChainCard.h"

#include "traps/powers/LightningAttackProcessor.h"

namespace game {

REGISTER_CARD(LightningChainCard, CardConfig_LightningChain)

void LightningChainCard::Equip(TrapBase& trap) {
  if (auto* lightning = trap.AddProcessor<LightningAttackProcessor>())
    lightning->SetData(config->AttackTimes, config->ChainNodeCount, config->Damage, config->LinkRange);
}

void LightningChainCard::Clear() {
  for (const Ref<TrapBase>& trap : TrapManager::Instance().GetInGameTraps())
    if (trap) trap->RemoveProcessor<LightningAttackProcessor>();
}

}  // namespace game
