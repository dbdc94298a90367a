/*
 * Collects coins one by one and sends them off together. Init makes them at scale 0, AddCoin
 * places and shows the next, and AllFly moves just those that were added.
 */
#include "ui/ingame/coins/InGameCoinRewardEffectViewV2.h"

#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/ViewMotions.h"

namespace game {

REGISTER_CLASS(InGameCoinRewardEffectViewV2)

void InGameCoinRewardEffectViewV2::Init() {
  count = 0;
  InitCoin(UIParameters().CoinShowCount, {}, 0);
}

void InGameCoinRewardEffectViewV2::AddCoin(float x, float y) {
  // Coins beyond the number made by Init are dropped, as Coin has none for them.
  if (count >= UIParameters().CoinShowCount) return;
  Transform& coin = *Coin(count++);
  coin.SetLocalPosition({x, y});
  coin.SetLocalEulerAngles({0, 0, Random::Range(-120.0f, 90.0f)});
  ViewMotions::ScaleTo(coin, 1, 0.3f, TweenMode::Normal);
}

void InGameCoinRewardEffectViewV2::AllFly() {
  const Vec2 target = UIParameters().Target;
  TweenSequence flight = EasyTween::Sequence(this).Wait(0.1f);
  for (int i = 0; i < count; ++i) {
    Transform& coin = *Coin(i);
    // A distance of 1000 at speed 2000 takes 0.5 seconds; beyond 1600 it stays at 0.8.
    const float seconds = std::min(Distance(coin.Position().XY(), target) / UIParameters().FlySpeed, 0.8f);
    flight.Insert(0.1f, DoTranslateX(coin, target.x, seconds, TweenMode::Accelerated));
    // Its own curve and earlier start bend the path.
    flight.Insert(0.08f, DoTranslateY(coin, target.y, seconds, TweenMode::Resilience));
    flight.Insert(0.1f, DoScale(coin, Vec3::One() * 0.2f, seconds, TweenMode::Smooth));
  }
  Fly(flight, target, Vec3::One() * 3);
}

}  // namespace game
