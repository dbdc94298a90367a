/*
 * Punches with rising animation speed, pushes whom it hits, and rests before going back.
 * ForwardStateEnter starts slowly, OnFixedStep speeds it up while m_isPunching holds, and
 * BackStateEnter ends that.
 */
#include "traps/striking/Fist.h"

#include "config/AudioType.h"
#include "core/Walls.h"
#include "core/roles/IPushed.h"
#include "engine/scene/Time.h"
#include "engine/scene/Wait.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "traps/TrapAnimatorController.h"

namespace game {

REGISTER_CLASS(Fist)
REGISTER_ASSET(TrapInfo_Fist)

void Fist::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  PlaySound(AudioType::trap_hit_spring);
  controller->SetSpeed(Info->Speed / 5);
  m_isPunching = true;
}

void Fist::OnFixedStep() {
  TrapBase::OnFixedStep();
  // At a Speed of 5 it starts from 1 and heads for 15; a step of 0.02 seconds covers a fifth of
  // the gap, to 3.8.
  if (m_isPunching) controller->SetSpeed(Lerp(controller->GetSpeed(), Info->Speed * 3, Time::Delta() * 10));
}

bool Fist::OnTrapDamage(SceneObject& other, SceneObject& damageObject, bool isEnter) {
  if (!TrapBase::OnTrapDamage(other, damageObject, isEnter)) return false;
  // Clearing m_isAttack below lets a wall stop the punch just once.
  if (!m_isAttack || !IsWall(other)) return true;
  controller->SetBack(true);
  m_isAttack = false;
  PlaySound(AudioType::trap_hit_dash);
  return false;
}

void Fist::BeforeHit() {
  PlaySound(AudioType::trap_hit_dash);
  EffectManager::Instance().Play(SharedEffect::kSmallImpact, {.pos = effectRoot->Position()});
}

bool Fist::AfterHit(SceneObject& target) {
  auto* body = target.Get<IPushed>();
  if (body) body->Pushed(GetTransform().Forward(), CellSize() * Info->Displacement, this);
  return body;
}

void Fist::BackStateEnter() {
  // Cleared first, or OnFixedStep would go on raising the speed set here.
  m_isPunching = false;
  controller->SetSpeed(Info->Speed);
  StartRoutine(StayOut());
  TrapBase::BackStateEnter();
}

Routine Fist::StayOut() {
  controller->Stop();
  co_await Seconds(StopTime);
  controller->Continue();
}

}  // namespace game
