/*
 * Supplies the two hooks of GrindingTrap: Jolt shakes and slows a victim in each step, and OnWind
 * raises damage and animation speed while a wind blows through.
 */
#include "traps/grinding/Gear.h"

#include "config/EffectTables.h"
#include "core/roles/IDecelerate.h"
#include "core/roles/IShifted.h"
#include "engine/scene/Time.h"
#include "traps/TrapAnimatorController.h"
#include "traps/chemistry/Elements.h"

namespace game {

REGISTER_CLASS(Gear)
REGISTER_ASSET(TrapInfo_Gear)

void Gear::Jolt(SceneObject& target, Vec3 jolt) {
  target.Get<IShifted>()->Shifted(jolt * Time::Delta());
  if (auto* walker = target.Get<IDecelerate>())
    walker->Decelerate(1 - Config<TrapInfo_Gear>().DecelerateRate, Time::Delta(), "Default");
}

void Gear::OnWind(TriggerState triggerState, Wind& wind) {
  if (triggerState == TriggerState::Stay) return;
  const auto& chemistry = ChemicalSystemConfig::Get();
  const float sign = triggerState == TriggerState::Enter ? 1 : -1, strength = wind.velocity.Length();
  // Stay is left out above, or the bonus would grow with every call. A wind of length 2 and a
  // factor of 0.5 add 2 on entry, and the same wind takes 2 off on exit.
  m_damageFactor += sign * (strength * chemistry.Velocity2DamageFactor + 1);
  controller->SetSpeed(controller->GetSpeed() + sign * (strength * chemistry.Velocity2RotateFactor + 1));
}

}  // namespace game
