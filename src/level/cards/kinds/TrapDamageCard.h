// All traps hit harder.
#pragma once

#include "level/cards/CardPatterns.h"

namespace game {

// Declares the card that strengthens all traps, with its percentage; Equip is overridden for the
// look alone.
class CardConfig_TrapDamage : public ACardConfigBase {
 public:
  int DamageRate = 20;  // percent
  FIELDS(CardConfig_TrapDamage, DamageRate)
};

class TrapDamageCard : public ATrapCard<CardConfig_TrapDamage> {
  void Init() override;
  void Clear() override;
  void Equip(TrapBase& trap) override;
};

}  // namespace game
