// All traps are ready again sooner.
#pragma once

#include "level/cards/CardPatterns.h"

namespace game {

class CardConfig_TrapQuickCold : public ACardConfigBase {
 public:
  int ColdReduceRate = 20;  // percent, below 100
  FIELDS(CardConfig_TrapQuickCold, ColdReduceRate)
};

class TrapQuickColdCard : public ATrapCard<CardConfig_TrapQuickCold> {
  void Init() override;
  void Clear() override;
  void Equip(TrapBase& trap) override;
};

}  // namespace game
