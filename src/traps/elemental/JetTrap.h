// A trap that blows an element ahead for as long as each attack lasts.
#pragma once

#include "traps/TrapBase.h"

namespace game {

class ElementContainer;

class JetTrap : public TrapBase {
 public:
  Ref<ElementContainer> jet;
  Ref<Transform> effectRoot;
  FIELDS_EXTENDING(JetTrap, TrapBase, jet, effectRoot)

  void ShowOverviewAttack() override;
  void ForwardStateEnter() override;
  void BackStateEnter() override;
  void OnCreate() override;
  void OnDestroy() override;

 protected:
  explicit JetTrap(int effectID) : m_effectID(effectID) {}

  virtual void StartSounds() = 0;
  virtual void StopSounds() = 0;

 private:
  void StopJet();

  int m_effectID;
  EffectHandle m_effect;
  bool m_isBlowing = false;
};

}  // namespace game
