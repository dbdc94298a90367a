// Lets a chain of lightning loose with every so many attacks of its trap. A card gives it to all traps.
#pragma once

#include "traps/powers/TrapProcessorController.h"

namespace game {

class LightningAttackProcessor : public ATrapProcessorBase {
 public:
  LightningAttackProcessor() : ATrapProcessorBase(TrapBehaviorType::Attack) {}

  void SetData(int attackTimes, int chainNodeCount, float damage, float linkRange);
  void Execute(TrapBase& trap) override;

 private:
  int m_attackTimes = 0;
  int m_chainNodeCount = 0;
  float m_damage = 0;
  float m_linkRange = 0;
  int m_times = 0;  // attacks since the last chain
};

}  // namespace game
