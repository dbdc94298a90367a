// Now and then it snows, and all thieves freeze.
#pragma once

#include "level/cards/CardPatterns.h"

namespace game {

class CardConfig_CrazyFrozen : public ACardConfigBase {
 public:
  float IntervalTime = 12;
  float Duration = 2;
  FIELDS(CardConfig_CrazyFrozen, IntervalTime, Duration)
};

class CrazyFrozenCard : public APulseCard<CardConfig_CrazyFrozen> {
  void Pulse() override;
};

}  // namespace game
