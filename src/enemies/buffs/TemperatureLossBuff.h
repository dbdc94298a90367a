// Cools a unit's body for a while.
#pragma once

#include "enemies/buffs/IBuff.h"

namespace game {

// Holds the settings and the clock of the cooling. A unit that has one refuses another, so losses
// don't add up.
class TemperatureLossBuff : public IBuff {
 public:
  TemperatureLossBuff(float duration, float secondLoss) : m_duration(duration), m_secondLoss(secondLoss) {}
  bool IsUnique() const override { return true; }
  std::shared_ptr<IBuff> Clone() const override {
    return std::make_shared<TemperatureLossBuff>(m_duration, m_secondLoss);
  }
  void OnGetBuff() override { m_timer = 0; }
  void Update() override;

 private:
  // The loss is per second: 4 takes 2 in half a second.
  float m_duration, m_secondLoss;
  float m_timer = 0;
};

}  // namespace game
