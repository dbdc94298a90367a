// Chomping Flower: it eats a common thief whole, and chews the longer the stronger he was. Others it only
// bites. It bites whoever touches it, by a clock of its own; the round of attacks only shows it snapping.
#pragma once

#include "engine/picture/ParticleSystem.h"
#include "traps/TrapBase.h"

namespace game {

// Its Damage is that of a bite, and the health that it chews up in a second.
struct TrapInfo_Chomper : TrapinfoConfigBase {
  float KillDamage = 300;  // for one whom it eats
  FIELDS_EXTENDING(TrapInfo_Chomper, TrapinfoConfigBase, KillDamage)
};

class Chomper : public TrapBase {
 public:
  Ref<ParticleSystem> Catch, Eat;
  FIELDS_EXTENDING(Chomper, TrapBase, Catch, Eat)

  bool OnTrapDamage(SceneObject& other, SceneObject& damageObject, bool isEnter) override;
  void OnFixedStep() override;

 private:
  bool TriggerCondition() override { return m_isContinuousAttack || CanBite(); }
  bool CanBite() const { return m_eatTime < 0 && m_waitTime < 0; }

  // Seconds left; below 0 it is over.
  float m_eatTime = -1;
  float m_waitTime = -1;
};

}  // namespace game
