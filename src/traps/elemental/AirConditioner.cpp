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
  PlayLoop(AudioType::trap_effect_ice, "Air");
  PlayLoop(AudioType::trap_hit_wind, "AirFan");
}

void AirConditioner::StopSounds() {
  StopLoop("Air");
  StopLoop("AirFan");
}

}  // namespace game
