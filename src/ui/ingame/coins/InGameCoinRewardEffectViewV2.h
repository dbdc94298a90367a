#pragma once

#include "ui/ingame/coins/CoinFlight.h"

namespace game {

struct CoinGatherParams {
  int CoinShowCount = 0;
  Vec2 Target;
  float FlySpeed = 2000;
};

// A coin appears on each trap that is sold at the end of a level; then all fly to the counter.
class InGameCoinRewardEffectViewV2 : public UIView<CoinGatherParams, CoinFlight> {
 public:
  using Param = Params;

  void AddCoin(float x, float y);
  void AllFly();

  void Init() override;

 private:
  int count = 0;
};

}  // namespace game
