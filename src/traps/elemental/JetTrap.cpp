/*
 * Between ForwardStateEnter and BackStateEnter the element container is active and the effect
 * plays, with a subclass's sounds on top. BackStateEnter and OnDestroy both end in StopJet.
 */
#include "traps/elemental/JetTrap.h"

#include "fx/effects/EffectManager.h"
#include "traps/TrapTools.h"
#include "traps/chemistry/ElementContainer.h"

namespace game {

void JetTrap::OnCreate() {
  TrapBase::OnCreate();
  jet->SetActive(false);
}

void JetTrap::ShowOverviewAttack() { ShowOverviewPose(); }

void JetTrap::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  m_isBlowing = true;
  jet->SetActive(true);
  m_effect = EffectManager::Instance().Play(m_effectID, {.pos = effectRoot->Position(),
                                                         .rotation = GetTransform().Rotation(),
                                                         .parent = effectRoot,
                                                         .turnsWithParent = true});
  StartSounds();
}

void JetTrap::BackStateEnter() {
  TrapBase::BackStateEnter();
  jet->SetActive(false);
  StopJet();
}

void JetTrap::OnDestroy() {
  TrapBase::OnDestroy();
  StopJet();
}

void JetTrap::StopJet() {
  // Destruction may come during an attack or at rest. The flag is cleared as it is read, so a
  // second call finds nothing left to stop.
  if (!std::exchange(m_isBlowing, false)) return;
  m_effect.FadeOut();
  StopSounds();
}

}  // namespace game
