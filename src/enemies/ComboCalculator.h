// Counts how many different traps have hit a unit in a row. A kill pays for each beyond the first.
#pragma once

#include <vector>

#include "core/Game.h"

namespace game {

class TrapBase;

enum class ComboTrapType { Damage, Displacement };

// One trap's effect on the unit.
struct ComboItem {
  float Time = 0;
  int ID = 0;      // of the trap's object
  int TypeID = 0;  // its row
  ComboTrapType TrapType = ComboTrapType::Damage;
  bool IsContinuousAttack = false;
};

class ComboCalculator {
 public:
  void Init(int instanceID);
  // Traps that neither hurt nor move, and none, don't count.
  void TrapCalculate(TrapBase* trap);
  void Calculate(const ComboItem& item);
  // Drops the count when nothing has renewed it for a while.
  void Update();

  int ComboCount() const { return m_comboCount; }
  // All that it has risen; 0 below 2.
  int TotalComboCount() const { return m_totalComboCount < 2 ? 0 : m_totalComboCount; }

 private:
  void SetComboCount(int count);
  void Count(const ComboItem& item);
  void Renew(size_t index);

  std::vector<ComboItem> m_comboQueue;  // oldest first
  bool m_isInit = false;
  float m_comboIntervalCD = 0;
  float m_comboCD = 0;
  float m_lastComboUpdateTime = 0;
  int m_comboCount = 0;
  int m_totalComboCount = 0;
  int m_instanceID = 0;
};

}  // namespace game
