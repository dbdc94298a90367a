#pragma once

#include <optional>

#include "engine/base/Math.h"
#include "fx/tweens/TweenSequence.h"
#include "ui/UIView.h"

namespace game {

// Base of the views whose coins fly into the counter. They close when the coins have arrived; whoever opens
// them pays then. Places are those of the interface in the world.
class CoinFlight : public IUIView {
 public:
  static constexpr int kGlitter = 1108;  // the effect where they arrive

  void Clear() override;

 protected:
  // That many are there to be seen, the others hidden.
  void InitCoin(int count, Vec2 place, float scale);
  // None beyond those that have been made.
  Transform* Coin(int index) const;
  // Plays the sequence, glitters at the target and closes.
  void Fly(TweenSequence flight, Vec2 target, std::optional<Vec3> glitterScale);

 private:
  Widget<Transform> m_coinRoot{this, "CoinRoot"};
  TweenSequence m_flight;
};

}  // namespace game
