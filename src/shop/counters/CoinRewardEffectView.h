#pragma once

#include "engine/base/Math.h"
#include "fx/tweens/TweenSequence.h"
#include "ui/UIView.h"

namespace game {

// Places of the interface in the world, such as a widget's position.
struct CoinRewardEffectParams {
  Vec2 From;
  Vec3 Target;
  int CoinCount = 0;
};

// Coins burst from a point and fly to another. The counters sparkle when they arrive, and it closes itself.
class CoinRewardEffectView : public UIView<CoinRewardEffectParams> {
 public:
  CoinRewardEffectView();
  void Init() override;
  void Clear() override;

  float m_delayDuration = 0.2f, m_waitDuration = 0.5f;
  float m_coinSpreadRange = 200;
  Vec2 m_coinSpreadDurationRange{0.1f, 0.35f};
  float m_followSpeed = 1000;
  FIELDS_EXTENDING(CoinRewardEffectView, IUIView, m_delayDuration, m_waitDuration, m_coinSpreadRange,
                   m_coinSpreadDurationRange, m_followSpeed)

 private:
  Vec3 Start() const;
  void ShowCoins(size_t count);
  void Finish();

  Widget<ParticleSystem> m_effect1;
  Widget<Transform> m_coinRoot{this, "CoinRoot"};
  TweenSequence m_sequence;
};

}  // namespace game
