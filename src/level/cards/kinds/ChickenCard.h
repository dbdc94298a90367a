// Now and then a thief turns into a feeble chicken for a while.
#pragma once

#include "level/cards/CardPatterns.h"

namespace game {

class CardConfig_Chicken : public ACardConfigBase {
 public:
  float IntervalTime = 10;
  int DollID = 1001;
  float Duration = 7;
  int HealthRate = 20;  // percent of the thief's health that it keeps
  FIELDS(CardConfig_Chicken, IntervalTime, DollID, Duration, HealthRate)
};

class ChickenCard : public APulseCard<CardConfig_Chicken> {
  void Pulse() override;
};

}  // namespace game
