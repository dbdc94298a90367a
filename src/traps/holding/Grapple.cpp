/*
 * Casts a hook that takes one grabbable target, draws it back and lets it go. A catch or a wall
 * leads to TurnBack, after which BackStateEnter closes the hook and ReelIn times the way home.
 * BackStateExit restores the speeds that ReelIn has changed and releases the catch. DestroyTrap
 * releases it too, so that nobody stays grabbed by a trap that is gone.
 */
#include "traps/holding/Grapple.h"

#include "config/AudioType.h"
#include "core/roles/IGrabbable.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Wait.h"
#include "traps/TrapAnimatorController.h"

namespace game {

REGISTER_CLASS(Grapple)
REGISTER_ASSET(TrapInfo_Grapple)

void Grapple::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  PlaySound(AudioType::trap_hit_spring);
  controller->SetBack(false);
}

bool Grapple::OnTrapDamage(SceneObject& other, SceneObject& damageObject, bool isEnter) {
  static const int walls = Layers::Mask({"Wall", "TrapWall"});
  if (!TrapBase::OnTrapDamage(other, damageObject, isEnter)) return false;
  // Only the entry into a wall turns the hook back, and the wall itself is then reported as no
  // target. Later contacts with it pass as accepted.
  if (!isEnter || !Layers::Has(walls, other.Layer())) return true;
  TurnBack();
  return false;
}

void Grapple::ExecuteObjectsInDamage() {
  for (const auto& target : UnhurtTargets())
    if (Catch(*target)) break;
  TrapBase::ExecuteObjectsInDamage();
}

bool Grapple::Catch(SceneObject& target) {
  constexpr float kNearest = 1.5f;
  constexpr int kMostCatches = 3;  // or whoever is slowed on his way back would never get past
  auto* prey = target.Get<IGrabbable>();
  if (!prey || Distance(target.GetTransform().Position(), GetTransform().Position()) < kNearest) return false;
  // A new id starts at 0, and the count rises only when Grabbed accepts. After three catches this
  // trap refuses the same thief for good, as nothing resets the map.
  int& catches = m_catches[target.InstanceId()];
  if (catches == kMostCatches || !prey->Grabbed(GrappleTransform, this)) return false;
  ++catches;
  m_grabbed = &target;
  OnAttackEnemy(target);
  TurnBack();
  PlaySound(AudioType::trap_hit_grap);
  return true;
}

void Grapple::TurnBack() {
  controller->SetBack(true);
  m_isAttack = false;
}

void Grapple::BackStateEnter() {
  controller->SetBack(false, true);
  controller->Attack(true);
  StartRoutine(ReelIn());
  TrapBase::BackStateEnter();
}

Routine Grapple::ReelIn() {
  // The first layer stands still for 0.2 seconds while the second closes the hook. Then the first
  // runs backwards and the second is stopped in both directions, which keeps the hook closed until
  // BackStateExit.
  controller->SetBackSpeed(0);
  co_await Seconds(0.2);
  controller->SetBackSpeed(-Info->Speed);
  controller->SetBackSpeed(0, true);
  controller->SetSpeed(0, true);
}

void Grapple::BackStateExit() {
  controller->SetBackSpeed(-Info->Speed, true);
  controller->SetSpeed(Info->Speed, true);
  TrapBase::BackStateExit();
  controller->SetBack(true, true);
  Release();
}

void Grapple::Release() {
  if (m_grabbed) m_grabbed->Get<IGrabbable>()->Released();
  // Cleared so that a DestroyTrap after BackStateExit doesn't release him a second time.
  m_grabbed = nullptr;
}

void Grapple::DestroyTrap(bool isSold) {
  Release();
  TrapBase::DestroyTrap(isSold);
}

}  // namespace game
