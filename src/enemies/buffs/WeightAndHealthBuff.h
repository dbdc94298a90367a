// A meal: the unit gains health and grows, once.
#pragma once

#include <string>

#include "enemies/buffs/IBuff.h"
#include "engine/base/Reflection.h"

namespace game {

class WeightAndHealthBuff : public IBuff, public IPropertyBuff {
 public:
  struct Data {
    float WeightRate = 0;  // added to its size
    float HealthAmount = 0;
    std::string Flag;  // what it is, for achievements
    FIELDS(Data, WeightRate, HealthAmount, Flag)
  };

  explicit WeightAndHealthBuff(Data data) : m_data(std::move(data)) {}
  bool IsUnique() const override { return false; }
  bool IsDisposable() const override { return true; }
  std::shared_ptr<IBuff> Clone() const override { return std::make_shared<WeightAndHealthBuff>(m_data); }
  void OnGetBuff() override;
  void ModifyProperty(EnemyController& enemy) override;

 private:
  Data m_data;
};

}  // namespace game
