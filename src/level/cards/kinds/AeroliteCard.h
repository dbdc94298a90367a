// Now and then a star falls where a thief has fallen.
#pragma once

#include "core/GameTypes.h"
#include "level/cards/ACardBase.h"

namespace game {

class EnemyController;

class CardConfig_AeroliteCard : public ACardConfigBase {
 public:
  int SummonProbability = 20;  // percent
  float FallDamage = 200;
  FIELDS(CardConfig_AeroliteCard, SummonProbability, FallDamage)
};

class AeroliteCard : public ACardBase<CardConfig_AeroliteCard> {
  void Init() override;
  void OnEnemyDeath(EnemyController* enemy, EnemyDeathStyle style);
};

}  // namespace game
