// Of the challenge: all thieves can swim.
#pragma once

#include "level/cards/ACardBase.h"

namespace game {

class CardConfig_WalkOnWater : public ACardConfigBase {
 public:
  int SkillID = 28;
  FIELDS(CardConfig_WalkOnWater, SkillID)
};

class WalkOnWaterCard : public ACardBase<CardConfig_WalkOnWater> {
  void Init() override;
  void Clear() override;
};

}  // namespace game
