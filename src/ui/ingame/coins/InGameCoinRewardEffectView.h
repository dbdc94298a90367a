#pragma once

#include "ui/ingame/coins/CoinFlight.h"

namespace game {

struct CoinBurstParams {
  Vec2 From, Target;
  int CoinCount = 0;
  float FlySpeed = 1500;
};

// Coins burst from one place, and then fly to the counter.
class InGameCoinRewardEffectView : public UIView<CoinBurstParams, CoinFlight> {
 public:
  using Param = Params;

  float m_delayDuration = 0.2f, m_waitDuration = 0.5f;
  float m_coinSpreadRange = 200;
  Vec2 m_coinSpreadDurationRange{0.1f, 0.35f};
  FIELDS_EXTENDING(InGameCoinRewardEffectView, IUIView, m_delayDuration, m_waitDuration, m_coinSpreadRange,
                   m_coinSpreadDurationRange)

  void Init() override;
};

}  // namespace game
