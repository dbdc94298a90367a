/*
 * Builds a flight in two stages: the coins spread from one point while growing, then all leave
 * together for the target.
 */
#include "ui/ingame/coins/InGameCoinRewardEffectView.h"

#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"

namespace game {

REGISTER_CLASS(InGameCoinRewardEffectView)

void InGameCoinRewardEffectView::Init() {
  const Params& burst = UIParameters();
  InitCoin(burst.CoinCount, burst.From, 0);
  // With the defaults the coins leave at 0.7 seconds; the slowest has spread by 0.2 + 0.35 = 0.55.
  const float gathering = m_delayDuration + m_waitDuration;
  // A distance of 600 at speed 1500 takes 0.4 seconds. The lower bound keeps a speed of 0 from
  // dividing.
  const float way = Distance(burst.From, burst.Target) / std::max(burst.FlySpeed, 1.0f);
  TweenSequence flight = EasyTween::Sequence(this).Wait(gathering);
  for (int i = 0; i < burst.CoinCount; ++i) {
    const Vec2 spread = burst.From + Random::InsideUnitCircle() * m_coinSpreadRange;
    const float seconds = Random::Range(m_coinSpreadDurationRange.x, m_coinSpreadDurationRange.y);
    flight.Insert(m_delayDuration, DoTranslate(*Coin(i), spread, seconds, TweenMode::Parabola));
    flight.Insert(m_delayDuration, DoScale(*Coin(i), Vec3::One(), seconds, TweenMode::Parabola));
    flight.Insert(gathering, DoTranslate(*Coin(i), burst.Target, way, TweenMode::Accelerated));
  }
  Fly(flight, burst.Target, std::nullopt);
}

}  // namespace game
