// Candle Vent: its flame sets thieves alight. A wind that meets it carries off a cloud of fire.
#pragma once

#include "core/ChemistryTypes.h"
#include "fx/sound/LastingSound.h"
#include "traps/elemental/JetTrap.h"

namespace game {

class Wind;

// Its Damage is for each second of burning.
struct TrapInfo_FireVent : TrapinfoConfigBase {
  float BurnTime = 2;
  FIELDS_EXTENDING(TrapInfo_FireVent, TrapinfoConfigBase, BurnTime)
};

class FireVent : public JetTrap {
 public:
  FireVent() : JetTrap(1015) {}

 private:
  void Place_() override;
  void StartSounds() override;
  void StopSounds() override;
  void onSpread(TriggerState triggerState, Wind& wind);

  LastingSound m_flame;
};

}  // namespace game
