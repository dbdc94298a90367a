// An updraught makes thieves lighter: traps push and throw them farther.
#pragma once

#include "level/cards/ACardBase.h"

namespace game {

class CardConfig_EnemyWeightLoss : public ACardConfigBase {
 public:
  int WeightLossRate = 20;  // percent
  FIELDS(CardConfig_EnemyWeightLoss, WeightLossRate)
};

class EnemyWeightLossCard : public ACardBase<CardConfig_EnemyWeightLoss> {
  void Init() override;
  void Clear() override;
};

}  // namespace game
