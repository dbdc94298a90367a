/*
 * Keeps a pool of coins and plays the flight that a derived view builds. InitCoin must come before
 * Coin and Fly, since it makes the coins.
 */
#include "ui/ingame/coins/CoinFlight.h"

#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"

namespace game {

void CoinFlight::Clear() {
  m_flight.StopImmediately();
  InitCoin(0, {}, 1);
}

void CoinFlight::InitCoin(int count, Vec2 place, float scale) {
  while (static_cast<int>(m_coinRoot->ChildCount()) < count) Copy(m_coinRoot->Child(0)->Owner(), m_coinRoot);
  // Goes past count to the end of the pool, so coins of an earlier, larger flight are hidden.
  for (int i = 0; Transform* coin = Coin(i); ++i) {
    coin->Owner().SetActive(i < count);
    coin->SetPosition(place);
    coin->SetLocalScale(Vec3::One() * scale);
  }
}

Transform* CoinFlight::Coin(int index) const { return m_coinRoot->Child(static_cast<size_t>(index)); }

void CoinFlight::Fly(TweenSequence flight, Vec2 target, std::optional<Vec3> glitterScale) {
  m_flight = flight;
  m_flight.SetIsUnscaleMode(true)
      .OnCompleted([this, target, glitterScale, view = OpenedView(this)] {
        // The end may be reported after the view has closed, so this is asked before anything
        // else.
        if (!view.IsOpen()) return;
        EffectManager::Instance().Play(kGlitter, {.pos = target, .scale = glitterScale});
        AudioManager::Instance().PlayAudio(AudioType::Candy_Pop_5);
        CloseSelf();
      })
      .Play();
}

}  // namespace game
