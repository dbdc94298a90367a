/*
 * Loads the jet's fire with burn data when the trap is placed, and sends off a fire cloud with the
 * same data when a wind enters that fire.
 */
#include "traps/elemental/FireVent.h"

#include "config/EffectTables.h"
#include "engine/physics/Collider.h"
#include "traps/TrapTools.h"
#include "traps/chemistry/ChemicalSystemUtility.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/elemental/ElementCloud.h"

namespace game {

REGISTER_CLASS(FireVent)
REGISTER_ASSET(TrapInfo_FireVent)

void FireVent::Place_() {
  TrapBase::Place_();
  const auto burn = std::make_shared<BurnBuffData>();
  // Worked out once, at placing; the jet and its clouds share this one pack.
  burn->Damage = GetFinalDamage(Info->Damage);
  burn->Duration = Config<TrapInfo_FireVent>().BurnTime;
  burn->Trap = this;
  jet->Element().BuffDataPack = burn;
  jet->Element().OnWind.Add({this, &FireVent::onSpread});
}

void FireVent::StartSounds() {
  PlaySound(AudioType::trap_hit_firejet);
  m_flame = LastingSound(AudioType::trap_effect_fire);
}

void FireVent::StopSounds() {
  m_flame.Stop();
  // A trap that is being destroyed goes silent without the sound of dying flames.
  if (!IsDestroy()) PlaySound(AudioType::trap_effect_fire_out);
}

void FireVent::onSpread(TriggerState triggerState, Wind& wind) {
  // One cloud for each entry of a wind, not one for every frame that it blows through.
  if (triggerState != TriggerState::Enter) return;
  const ElementBase& fire = jet->Element();
  const Vec3 center = fire.collider->Bounds().center;
  ElementCloud::Launch(
      "Traps/Widget/FireCloud.prefab", center + ChemicalSystemUtility::WindCenterAxisDistance(center, wind),
      fire.BuffDataPack, wind.velocity, fire.intensity, ChemicalSystemConfig::Get().FireCloudDuration);
}

}  // namespace game
