/*
 * Shows copies of a coin that burst from From, pause and fly to Target. Init lays out the whole
 * course in advance on one sequence in unscaled time, with Finish at its end. Finish sends
 * PlayCoinGetEffect, which CoinView answers with its sparkle, and closes the view; Clear stops the
 * sequence.
 */
#include "shop/counters/CoinRewardEffectView.h"

#include "config/AudioType.h"
#include "core/EventManager_.h"
#include "core/events/ui/Shop.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "shop/ShopHelper.h"

namespace game {

REGISTER_CLASS(CoinRewardEffectView)

CoinRewardEffectView::CoinRewardEffectView() : m_effect1(this, "Effect_1/Stars") {}

void CoinRewardEffectView::Init() {
  const auto count = static_cast<size_t>(std::max(0, UIParameters().CoinCount));
  const Vec3 start = Start(), target = UIParameters().Target;
  // Makes the copies that the loop below looks up by index; ShowCoins(0) at the end hides them
  // until the delay is over.
  ShowCoins(count);
  m_effect1->GetTransform().SetPosition(start);
  m_effect1->Play();
  ShopHelper::Play(AudioType::Touch2);

  m_sequence =
      EasyTween::Sequence(this).Wait(m_delayDuration).AddCallback([this, count] { ShowCoins(count); });
  m_sequence.Wait(m_waitDuration);
  // In seconds: 800 units at a speed of 1000 take 0.8.
  const float flight = Distance(start, target) / m_followSpeed;
  for (size_t i = 0; i < count; ++i) {
    Transform& coin = *m_coinRoot->Child(i);
    const Vec2 spread = Random::InsideUnitCircle() * m_coinSpreadRange;
    const float burst = Random::Range(m_coinSpreadDurationRange.x, m_coinSpreadDurationRange.y);
    // By default a burst starts at 0.2 and ends by 0.55, before the flight starts at 0.7. A burst
    // longer than m_waitDuration would have two tweens moving one coin.
    m_sequence
        .Insert(m_delayDuration,
                DoTranslate(coin, start + Vec3{spread.x, spread.y, 0}, burst, TweenMode::Parabola))
        .Insert(m_delayDuration, DoScale(coin, Vec3::One(), burst, TweenMode::Parabola))
        .Insert(m_delayDuration + m_waitDuration, DoTranslate(coin, target, flight, TweenMode::Accelerated));
  }
  m_sequence.OnCompleted({this, &CoinRewardEffectView::Finish}).SetIsUnscaleMode(true).Play();
  ShowCoins(0);
}

void CoinRewardEffectView::Clear() { m_sequence.StopImmediately(); }

// In the plane of its own canvas, so that the coins are seen.
Vec3 CoinRewardEffectView::Start() const {
  return {UIParameters().From.x, UIParameters().From.y, GetTransform().Position().z};
}

// The first child is what all others are copied from.
void CoinRewardEffectView::ShowCoins(size_t count) {
  while (m_coinRoot->ChildCount() < count) Copy(m_coinRoot->Child(0)->Owner(), m_coinRoot);
  for (size_t i = 0; i < m_coinRoot->ChildCount(); ++i) {
    Transform& coin = *m_coinRoot->Child(i);
    coin.Owner().SetActive(i < count);
    coin.SetPosition(Start());
    coin.SetLocalScale(Vec3::One() * 0.3f);
  }
}

void CoinRewardEffectView::Finish() {
  ShowCoins(0);
  EventManager_::Instance().DispatchEvent<UIEvent::PlayCoinGetEffect>();
  CloseSelf();
}

}  // namespace game
