/*
 * A spin hits what is in the round trigger and pushes it along the turn instead of straight away
 * from the middle. spikeMC is switched off on placing, on when the strike begins and off again
 * when the trap goes back.
 */
#include "traps/striking/RotateSpike.h"

#include "config/AudioType.h"
#include "core/roles/IDamageable.h"
#include "core/roles/IShifted.h"
#include "fx/effects/EffectManager.h"
#include "traps/TrapTools.h"
#include "traps/chemistry/MaterialContainer.h"
#include "traps/triggers/CylinderTriggerCreator.h"

namespace game {

REGISTER_CLASS(RotateSpike)
REGISTER_ASSET(TrapInfo_RotateSpike)

void RotateSpike::Place_() {
  TrapBase::Place_();
  spikeMC->SetActive(false);
}

void RotateSpike::ShowAttackArea(bool enable) { ShowCircleArea(*this, trigger->radius, enable); }

void RotateSpike::PreForwardStateEnter() { PlaySound(AudioType::trap_hit_rollblade); }

void RotateSpike::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  if (!m_isInOverview)
    EffectManager::Instance().Play(AttackEffectID,
                                   {.pos = GetTransform().Position(), .parent = &GetTransform()});
  spikeMC->SetActive(true);
}

void RotateSpike::BackStateEnter() {
  TrapBase::BackStateEnter();
  spikeMC->SetActive(false);
}

bool RotateSpike::AfterHit(SceneObject& target) {
  auto* body = target.Get<IShifted>();
  // MovesAnything lets in targets that take no damage, so one that can be neither pushed nor hurt
  // returns false and stays off HurtList.
  if (!body) return target.Get<IDamageable>();
  const Vec3 outwards = (target.GetTransform().Position() - GetTransform().Position()).Normalized();
  // A clockwise top pushes a target on its +x side towards -z; a negative x scale flips that to
  // +z.
  const Vec3 axis = Vec3::Up() * ((IsClockwise ? -1 : 1) * Sign(GetTransform().LocalScale().x));
  body->Shifted(Cross(outwards, axis), Info->Displacement, false, this);
  return true;
}

}  // namespace game
