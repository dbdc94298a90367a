/*
 * Gives a jet trap its cold: each activation sets the configured intensity on the jet's element,
 * and two lasting sounds start and stop together.
 */
#include "traps/elemental/AirConditioner.h"

#include "traps/TrapTools.h"
#include "traps/chemistry/ElementContainer.h"

namespace game {

REGISTER_CLASS(AirConditioner)
REGISTER_ASSET(TrapInfo_AirConditioner)

void AirConditioner::Active(bool isPlace) {
  TrapBase::Active(isPlace);
  jet->Element().intensity = Config<TrapInfo_AirConditioner>().IceIntensity;
}

void AirConditioner::StartSounds() {
  m_cold = LastingSound(AudioType::trap_effect_ice);
  m_wind = LastingSound(AudioType::trap_hit_wind);
}

void AirConditioner::StopSounds() {
  m_cold.Stop();
  m_wind.Stop();
}

}  // namespace game
