// Thieves drop more coins.
#pragma once

#include "level/cards/ACardBase.h"

namespace game {

// Declares the coin card and its one setting, which Init turns into a buff and Clear takes back.
class CardConfig_ImproveCoinReward : public ACardConfigBase {
 public:
  int CoinRewardRate = 20;  // percent
  FIELDS(CardConfig_ImproveCoinReward, CoinRewardRate)
};

class ImproveCoinRewardCard : public ACardBase<CardConfig_ImproveCoinReward> {
  void Init() override;
  void Clear() override;
};

}  // namespace game
