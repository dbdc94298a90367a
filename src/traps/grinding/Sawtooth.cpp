/*
 * Starts the rolling attack when activated and lets winds change two speeds apart from each other:
 * the blade's spin, together with the damage, and the rolling along the track.
 */
#include "traps/grinding/Sawtooth.h"

#include "config/EffectTables.h"
#include "core/roles/IShifted.h"
#include "traps/TrapAnimatorController.h"
#include "traps/chemistry/Elements.h"

namespace game {

REGISTER_CLASS(Sawtooth)
REGISTER_ASSET(TrapInfo_Sawtooth)

void Sawtooth::OnStart() {
  GrindingTrap::OnStart();
  controller->SetLoop(true, true);
}

void Sawtooth::Active(bool) {
  GrindingTrap::Active(true);
  controller->Attack(true);
}

void Sawtooth::Jolt(SceneObject& target, Vec3 jolt) { target.Get<IShifted>()->Shifted(jolt); }

void Sawtooth::OnWind(TriggerState triggerState, Wind& wind) {
  if (triggerState == TriggerState::Stay) return;
  const auto& chemistry = ChemicalSystemConfig::Get();
  const bool isEnter = triggerState == TriggerState::Enter;
  // Leaving counts negative, so an unchanged wind takes back just what it added on entry.
  const float strength = wind.velocity.Length() * (isEnter ? 1 : -1);
  m_damageFactor += strength * chemistry.Velocity2DamageFactor;
  controller->SetSpeed(controller->GetSpeed(true) + strength * chemistry.Velocity2RotateFactor, true);

  const float tailWind = Dot(direction->Forward(), wind.velocity);
  if (std::abs(tailWind) < 0.001f) return;
  // With a Speed of 3, a tail wind of 2 and a translate factor of 0.5, the factor is 2: the saw
  // rolls at 6 with the wind or 1.5 against it. On exit the factor is 1, which restores 3 either
  // way.
  const float factor = isEnter ? 1 + chemistry.Velocity2TranslateFactor * std::abs(tailWind) : 1;
  controller->SetSpeed(tailWind > 0 ? Info->Speed * factor : Info->Speed / factor);
}

}  // namespace game
