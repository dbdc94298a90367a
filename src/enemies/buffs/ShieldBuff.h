// A bubble that takes a unit's damage until it breaks or its time is over.
#pragma once

#include "enemies/buffs/IBuff.h"
#include "fx/effects/EffectHandle.h"

namespace game {

class ShieldBuff : public IBuff, public IDamageBuff {
 public:
  struct Data {
    float ShieldValue = 0;
    float Duration = 0;
    FIELDS(Data, ShieldValue, Duration)
  };

  explicit ShieldBuff(Data data) : m_data(data) {}
  bool IsUnique() const override { return true; }
  std::shared_ptr<IBuff> Clone() const override { return std::make_shared<ShieldBuff>(m_data); }
  void OnGetBuff() override;
  void OnClearBuff() override;
  void Update() override;
  float OnDamage(float damage) override;

 private:
  Data m_data;
  Data m_curData;  // what has been used
  EffectHandle m_effect;
};

}  // namespace game
