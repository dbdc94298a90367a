/*
 * Freezes the targets in its range while snow and a sound play. The forward state starts both, and
 * StopSnowing ends them in the back state or on destruction. When the back state is over, the
 * controller is sent on to the destroy state, whose exit removes the trap.
 */
#include "traps/props/FreezenBomb.h"

#include "core/roles/IDecelerate.h"
#include "fx/effects/EffectManager.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapTools.h"
#include "traps/triggers/CylinderTriggerCreator.h"

namespace game {

REGISTER_CLASS(FreezenBomb)
REGISTER_ASSET(TrapInfo_FreezenBomb)

namespace {
constexpr int kSnowEffect = 1106;
}

void FreezenBomb::ShowAttackArea(bool enable) {
  ShowCircleArea(*this, Owner().GetInChildren<CylinderTriggerCreator>()->radius, enable);
}

void FreezenBomb::PreForwardStateEnter() { PlaySound(AudioType::tool_UFO_launch); }

void FreezenBomb::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  m_effect = EffectManager::Instance().Play(kSnowEffect, {.pos = effectRoot->Position()});
  m_sfx = LastingSound(AudioType::tool_UFO_ice);
}

void FreezenBomb::ExecuteObjectsInDamage() {
  // This runs before the base class handles the same targets. Those that can't be frozen are
  // skipped here only.
  for (const auto& target : UnhurtTargets())
    if (auto* body = target->Get<IDecelerate>())
      body->Frozen(Config<TrapInfo_FreezenBomb>().FrozenDuration, true);
  TrapBase::ExecuteObjectsInDamage();
}

void FreezenBomb::BackStateEnter() {
  TrapBase::BackStateEnter();
  StopSnowing();
}

void FreezenBomb::BackStateExit() {
  TrapBase::BackStateExit();
  // A shown trap is not used up, so it doesn't go on to the destroy state.
  if (m_isInOverview) return;
  controller->SetDestroy();
  PlaySound(AudioType::tool_UFO_exit);
}

void FreezenBomb::OnDestroy() {
  TrapBase::OnDestroy();
  // A trap that is removed during its attack doesn't reach the back state, so the effect and the
  // sound have to end here too.
  StopSnowing();
}

void FreezenBomb::StopSnowing() {
  m_effect.Stop();
  m_sfx.Stop();
}

}  // namespace game
