// Changes for good how far traps move the unit.
#pragma once

#include "enemies/buffs/IBuff.h"

namespace game {

class WeightLossBuff : public IBuff {
 public:
  explicit WeightLossBuff(float weightScale) : m_weightScale(weightScale) {}
  bool IsUnique() const override { return true; }
  std::shared_ptr<IBuff> Clone() const override { return std::make_shared<WeightLossBuff>(m_weightScale); }
  void OnGetBuff() override;

 private:
  float m_weightScale;
};

}  // namespace game
