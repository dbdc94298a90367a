// Of the challenge: traps hit much harder, and cost more.
#pragma once

#include "level/cards/ACardBase.h"

namespace game {

class CardConfig_PriceFluctuation : public ACardConfigBase {
 public:
  int DamageRate = 100;  // percent
  float PriceUpRate = 50;
  FIELDS(CardConfig_PriceFluctuation, DamageRate, PriceUpRate)
};

class PriceFluctuationCard : public ACardBase<CardConfig_PriceFluctuation> {
  void Init() override;
  void Clear() override;
};

}  // namespace game
