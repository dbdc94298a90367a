/*
 * In each damage pass ExecuteObjectsInDamage hurts whoever is in the blades, passes survivors to
 * the subclass's Jolt and switches the grinding sound by whether there was anyone to cut.
 * OnFixedStep keeps that sound ticking, and both ways of removal stop it.
 */
#include "traps/grinding/GrindingTrap.h"

#include "config/GlobalSetting.h"
#include "core/roles/IDamageable.h"
#include "core/roles/IShifted.h"
#include "engine/base/Random.h"
#include "engine/scene/Time.h"
#include "traps/TrapAnimatorController.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

void GrindingTrap::OnStart() {
  m_autoAttack = true;
  controller->SetLoop(false, true);
}

void GrindingTrap::Active(bool isPlace) {
  TrapBase::Active(isPlace);
  const Vec2 pauses = GlobalSetting::Get().ContinuousAudioPauseSetting;
  m_sfx = {pauses.x, pauses.y};
}

void GrindingTrap::OnInitMaterialContainer() {
  for (const auto& container : m_materialContainer)
    container->Material().OnMove.Add({this, &GrindingTrap::OnWind});
}

void GrindingTrap::ExecuteObjectsInDamage() {
  bool isCutting = false;
  for (const auto& target : UnhurtTargets()) {
    OnAttackEnemy(*target);
    auto* victim = target->Get<IDamageable>();
    if (!victim) continue;
    isCutting = true;
    // Damage is per second: 30 becomes 0.6 in a step of 0.02 seconds, before GetFinalDamage.
    // Victims aren't put on HurtList here, so this repeats. The dead and the immovable get no
    // jolt, which lets Jolt use IShifted without a check.
    if (victim->GetDamage(GetFinalDamage(Info->Damage * Time::Delta()), this) || !target->Get<IShifted>())
      continue;
    Jolt(*target, Random::InsideUnitSphere() * Vec3(Info->ShakeRange, 0, Info->ShakeRange));
  }
  if (isCutting)
    m_sfx.PlayAudio(m_sound);
  else
    m_sfx.Stop();
  TrapBase::ExecuteObjectsInDamage();
}

void GrindingTrap::OnFixedStep() {
  TrapBase::OnFixedStep();
  if (m_isActive && !IsMoving) m_sfx.Tick();
}

void GrindingTrap::DestroyTrap(bool isSold) {
  TrapBase::DestroyTrap(isSold);
  m_sfx.Stop();
}

void GrindingTrap::OnDestroy() {
  TrapBase::OnDestroy();
  m_sfx.Stop();
}

}  // namespace game
