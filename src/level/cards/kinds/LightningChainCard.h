// With every few attacks of a trap, lightning leaps from thief to thief.
#pragma once

#include "level/cards/CardPatterns.h"

namespace game {

class CardConfig_LightningChain : public ACardConfigBase {
 public:
  int AttackTimes = 3;
  int ChainNodeCount = 4;
  float LinkRange = 5;
  float Damage = 30;
  FIELDS(CardConfig_LightningChain, AttackTimes, ChainNodeCount, LinkRange, Damage)
};

class LightningChainCard : public ATrapCard<CardConfig_LightningChain> {
  void Clear() override;
  void Equip(TrapBase& trap) override;
};

}  // namespace game
