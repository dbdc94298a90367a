// Chill Box: its cold air slows thieves until they freeze.
#pragma once

#include "fx/sound/LastingSound.h"
#include "traps/elemental/JetTrap.h"

namespace game {

struct TrapInfo_AirConditioner : TrapinfoConfigBase {
  float IceIntensity = 1;  // how fast it cools
  FIELDS_EXTENDING(TrapInfo_AirConditioner, TrapinfoConfigBase, IceIntensity)
};

class AirConditioner : public JetTrap {
 public:
  AirConditioner() : JetTrap(1016) {}

 private:
  void Active(bool isPlace) override;
  void StartSounds() override;
  void StopSounds() override;

  LastingSound m_cold, m_wind;
};

}  // namespace game
