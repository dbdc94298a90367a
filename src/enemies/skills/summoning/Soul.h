#pragma once

#include "enemies/skills/ArcFlight.h"
#include "fx/effects/EffectHandle.h"

namespace game {

// A wisp that flies in an arc to where a new thief is to come.
class Soul : public Component {
 public:
  // It doesn't arrive when the level ends before.
  static void Send(int effectID, Vec3 startPos, Vec3 targetPos, float vlocity,
                   std::function<void()> onArrival);

  void OnFrame() override;
  void OnDisable() override { m_effect.Stop(); }

 private:
  static constexpr float kHeight = 3;
  ArcFlight m_flight;
  std::function<void()> m_callback;
  EffectHandle m_effect;
};

}  // namespace game
