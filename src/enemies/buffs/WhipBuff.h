// The unit turns red and hurries.
#pragma once

#include "enemies/buffs/IBuff.h"
#include "fx/effects/EffectHandle.h"

namespace game {

class WhipBuff : public IBuff, public IContinuousSpeedBuff {
 public:
  explicit WhipBuff(float speedFactor) : m_speedFactor(speedFactor) {}
  bool IsUnique() const override { return true; }
  // Only the factor is copied: the clone gets its own coat when its OnGetBuff runs.
  std::shared_ptr<IBuff> Clone() const override { return std::make_shared<WhipBuff>(m_speedFactor); }
  void OnGetBuff() override;
  void OnClearBuff() override { m_effect.Stop(); }
  float SpeedFactor() override { return m_speedFactor; }

 private:
  float m_speedFactor;
  // Kept from OnGetBuff on, since OnClearBuff needs it to stop the coat.
  EffectHandle m_effect;
};

}  // namespace game
