// Of the challenge: card boxes drop onto the roads in the middle of the map when the run begins.
#pragma once

#include "level/cards/ACardBase.h"

namespace game {

class CardConfig_StartBox : public ACardConfigBase {
 public:
  int BoxNum = 3;
  FIELDS(CardConfig_StartBox, BoxNum)
};

class StartBoxCard : public ACardBase<CardConfig_StartBox> {
  void Init() override;
  void PlaceBoxes();
};

}  // namespace game
