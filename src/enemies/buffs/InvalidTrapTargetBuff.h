// Some kinds of traps don't notice the unit, or don't hurt it. It shimmers when one tries.
#pragma once

#include <vector>

#include "core/TrapTypes.h"
#include "enemies/buffs/IBuff.h"
#include "fx/effects/EffectHandle.h"

namespace game {

class InvalidTrapTargetBuff : public IBuff, public ITrapTargetBuff {
 public:
  InvalidTrapTargetBuff(std::vector<int> trapID, TargetType targetType)
      : m_trapID(std::move(trapID)), m_targetType(targetType) {}
  bool IsUnique() const override { return false; }
  std::shared_ptr<IBuff> Clone() const override {
    return std::make_shared<InvalidTrapTargetBuff>(m_trapID, m_targetType);
  }
  void OnClearBuff() override { m_effect.Stop(); }
  void Update() override;
  bool OnTrapTarget(int trapID, bool isDamage) override;

 private:
  static constexpr float EFFECT_DURATION = 1.5f;

  std::vector<int> m_trapID;
  TargetType m_targetType;
  bool m_isShimmering = false;
  float m_effectTimer = 0;
  EffectHandle m_effect;
};

}  // namespace game
